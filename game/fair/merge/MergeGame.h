#pragma once

#include <optional>
#include <vector>

#include "engine/time/Routine.h"
#include "game/fair/merge/MergeViews.h"
#include "game/fair/minigame/MiniGameBase.h"

namespace engine {
class Camera;
}

namespace game {

/// The fair's merging game. The score is the worth of what lies on the board, and each tile of the highest level pays
/// tokens. A run ends when nothing can move; when its turns are used up, more can be bought.
///
///     <MergeGame>
///       <Tile score="1" picture="Goods/butter" paper="#8FD35A"/>    one for each level, from 1 on
///       <Level turns-count="40" init-values="1, 1, 2">             the shortest of those that match is played
///         <Spawn base-spawn-weight="80"/> … <Gift rates="6, 3, 1" amounts="2, 1, 1"/>
///       </Level>
///       <PlayOn base-hard-value="5" hard-value-mod="1" base-turn-add-value="10" turn-add-mod="1"/>
class MergeGame : public MiniGameBase {
public:
    void SaveAnalyticsData() override;

private:
    using Cell = Merge2048::Cell;
    using Slides = std::vector<Merge2048::Board::Slide>;

    bool IsOwnElement(std::string_view tag) const override;
    void ReadOwnElements(const Element& element) override;
    void StartNewGame(const InputData& input) override;
    void PlayOn(int playOnIndex) override;

    void OnSwipe(Merge2048::Direction direction);
    Routine PlayTurn(Slides slides);
    void EndTurn(int combo);
    void AddElement(int level);
    void ShowLevel(Cell cell);
    void Nudge(Merge2048::Direction direction);
    void SetTurnsCount(int turns);

    int MaxMergeLevel() const { return static_cast<int>(_mergeData.size()); }
    const MergeInfo& GetMergeInfo(int level) const;
    int GetTotalScore() const;
    static Vec3 PlaceOf(Cell cell);
    Vec2 PixelOf(Cell cell) const;
    Ref<MergeElement>& ElementAt(Cell cell) { return _elements[cell.x][cell.y]; }

    Ref<Camera> _camera;
    Ref<Node> _cellsHolder;
    Ref<MergeElement> _elementPrefab;
    Ref<PrizeElement> _prizePrefab;
    Ref<SwipeCatcher> _swipeCatcher;
    Ref<Text> _turnsText, _turnsLeftText;
    float _moveTime = 0.25f;

    std::vector<MergeInfo> _mergeData;
    std::vector<Merge2048::LevelInfo> _difficultyData;
    Merge2048::PlayOnData _playOnData;

    Merge2048::Board _board{1};
    Merge2048::SpawnInfo _spawnInfo;
    GiftInfo _giftInfo;
    int _turnsCount = 0;
    RunningRoutine _turn;
    Ref<MergeElement> _elements[Merge2048::Board::Side][Merge2048::Board::Side];
    std::vector<Ref<MergeElement>> _spareElements;
    std::vector<Ref<PrizeElement>> _prizes;

    BOOST_DESCRIBE_CLASS(MergeGame, (MiniGameBase), (), (),
                         (_camera, _cellsHolder, _elementPrefab, _prizePrefab, _swipeCatcher, _turnsText,
                          _turnsLeftText, _moveTime))
};

}  // namespace game
