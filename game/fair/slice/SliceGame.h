#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "engine/time/Routine.h"
#include "game/core/utils/ComponentObjectPool.h"
#include "game/fair/minigame/MiniGameBase.h"
#include "game/fair/slice/SliceRun.h"
#include "game/fair/slice/SliceViews.h"

namespace engine {
class Camera;
class Particles;
}  // namespace engine

namespace game::slice {

/// The fair's slicing game: shows a `SliceRun`. Its own elements are the records of SliceData.h:
///
///     <SliceGame>
///       <Level vegetables="Carrot, Tomato"> <Gift …/> <Stage …/> … </Level>
///       <Knife …/> <Combo …/> <Cut …/> <PlayOn …/>
class SliceGame : public MiniGameBase {
public:
    const SliceRun& Run() const { return *_run; }
    int FinalScore() const override { return _run ? _run->CurrentScore() : 0; }
    void SaveAnalyticsData() override;

private:
    bool IsOwnElement(std::string_view tag) const override;
    void ReadOwnElements(const Element& element) override;
    void StartNewGame(const InputData& input) override;
    void PlayOn(int playOnIndex) override;
    void Update(float deltaTime) override;

    TableElement* TakeView(int shapeIndex);
    void ShowTable();
    void ShowCut(const TableItem& item, const std::vector<int>& parts);
    void ShowStun();
    void ShowCrash();
    Routine ShowComplete();
    Routine FillPot();
    void Say(std::string_view term, std::vector<std::string> parameters = {});
    Vec2 PixelOverKnife() const;

    Ref<Camera> _camera;
    Ref<Node> _cameraRig, _levelHolder, _belt, _knife, _pot;
    Ref<Particles> _juice, _sparks, _dizziness, _confetti;
    Ref<TapCatcher> _tapCatcher;
    Ref<SliceGauges> _gauges;
    std::vector<Ref<TableElement>> _prefabs;

    std::vector<LevelData> _levels;
    Tuning _tuning;
    PlayOnPrices _playOnData;

    std::optional<SliceRun> _run;
    ComplexComponentObjectPool<int, TableElement, int> _pool{
        [this](int shapeIndex) { return _prefabs[shapeIndex]->GetNode()->Clone(_levelHolder)->Get<TableElement>(); }};
    std::deque<Ref<TableElement>> _views;  // one for each of the table's items

    BOOST_DESCRIBE_CLASS(SliceGame, (MiniGameBase), (), (),
                         (_camera, _cameraRig, _levelHolder, _belt, _knife, _pot, _juice, _sparks, _dizziness,
                          _confetti, _tapCatcher, _gauges, _prefabs))
};

}  // namespace game::slice
