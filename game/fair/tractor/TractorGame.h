#pragma once

#include <map>
#include <optional>
#include <vector>

#include "game/fair/minigame/MiniGameBase.h"
#include "game/fair/tractor/TractorRun.h"

namespace engine {
class Camera;
}

namespace game::tractor {

class HintArrows;
class SteeringStick;
class TractorGauges;
class TractorTrain;

/// The hay ride: steer a tractor over haystacks, each of which hitches another trailer, until fuel or hearts run out.
/// The rules are `TractorRun`; this shows them, and holds the elements of TractorData.h.
class TractorGame : public MiniGameBase {
public:
    const TractorRun& Run() const { return *_run; }
    void SaveAnalyticsData() override;

private:
    bool IsOwnElement(std::string_view tag) const override;
    void ReadOwnElements(const Element& element) override;
    void StartNewGame(const InputData& input) override;
    void OnTutorEnd() override;
    void PlayOn(int playOnIndex) override;
    void Update(float deltaTime) override;

    bool IsDriving() const { return !IsPaused.Value() && _run->State.Value() == GameState::Playing; }
    bool IsOnScreen(Vec2 point) const;
    Vec2 PixelOver(Vec2 point) const;
    void ShowItem(const Collectable& item);
    void ShowCollected(const Collectable& item, int gain);
    void ShowNextStage();
    void HandleState(GameState state);
    void ShowCrash();
    void Offer(std::string title, std::string picture, float delay);
    Routine Respawn();

    Ref<Node> _cameraRig, _levelHolder;
    Ref<Camera> _camera;
    Ref<TractorTrain> _train;
    Ref<SteeringStick> _stick;
    Ref<TractorGauges> _gauges;
    Ref<HintArrows> _hints;
    std::vector<LevelInfo> _levels;
    Tuning _tuning;

    std::optional<TractorRun> _run;
    std::map<int, Ref<Node>> _itemViews;

    BOOST_DESCRIBE_CLASS(TractorGame, (MiniGameBase), (), (),
                         (_cameraRig, _levelHolder, _camera, _train, _stick, _gauges, _hints))
};

}  // namespace game::tractor
