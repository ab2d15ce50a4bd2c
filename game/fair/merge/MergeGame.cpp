/*
 * Runs the merging game on the screen. `OnSwipe` lets the board settle a move, `PlayTurn` moves
 * the tile views after it, and `EndTurn` adds a tile, counts the turn and finds out whether the
 * run is over. `_board` holds the levels and `_elements` the views; a cell has a view just when
 * its level is not 0, except while a change is being handed over. Views without a cell wait in
 * `_spareElements`.
 */
#include "game/fair/merge/MergeGame.h"

#include "engine/assets/Element.h"
#include "engine/draw/Camera.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/fair/FairIcons.h"
#include "game/farm/shop/UnlockManager.h"

namespace game {

using Merge2048::Board;
using Merge2048::Direction;
using Merge2048::LevelInfo;

COMPONENT(MergeGame)

namespace {

/// The player sees his last turn before a screen covers it.
constexpr float SecondsBeforeScreen = 0.7f;
/// The player reads why that turn was the last.
constexpr float SecondsBeforeScore = 2.2f;

LevelInfo ReadMergeLevel(const Element& element) {
    auto level = element.As<LevelInfo>();
    for (const auto& child : element.Children) {
        if (child->Tag == "Spawn")
            level.Spawns.push_back(child->As<Merge2048::ElementSpawnInfo>());
        else
            level.Gift = child->As<GiftInfo>();
    }
    // At most 15 of the 16 cells may be filled, so `IsTurnEnabled` holds on the opening board.
    if (level.TurnsCount < 1 || level.Gift.Rates.empty() || level.InitValues.empty() ||
        level.InitValues.size() >= Board::Cells().size())
        throw element.Error("", "needs turns, a <Gift>, and fewer tiles than cells to start with");
    return level;
}

}  // namespace

bool MergeGame::IsOwnElement(std::string_view tag) const {
    return tag == "Tile" || tag == "Level" || tag == "PlayOn";
}

void MergeGame::ReadOwnElements(const Element& element) {
    for (const auto& child : element.Children) {
        if (child->Tag == "Tile")
            _mergeData.push_back(child->As<MergeInfo>());
        else if (child->Tag == "Level")
            _difficultyData.push_back(ReadMergeLevel(*child));
        else if (child->Tag == "PlayOn")
            _playOnData = child->As<Merge2048::PlayOnData>();
    }
    if (_mergeData.empty() || _difficultyData.empty() || _playOnData.TurnAddMod.empty())
        throw element.Error("", "needs <Tile>, <Level> and <PlayOn>");
}

void MergeGame::StartNewGame(const InputData& input) {
    // One view for each cell is enough, as a tile is added only where a cell is empty, and merged
    // tiles hand theirs back first.
    for (size_t count = Board::Cells().size(); count > 0; --count)
        _spareElements.emplace_back(_elementPrefab->GetNode()->Clone(_cellsHolder)->Get<MergeElement>());
    for (int level = 1; level <= MaxMergeLevel(); ++level) {
        Node* line = _prizePrefab->GetNode()->Clone();
        line->SetAsFirstSibling();
        line->SetActive(true);
        _prizes.emplace_back(line->Get<PrizeElement>())->SetElement(GetMergeInfo(level), level == MaxMergeLevel());
    }
    _swipeCatcher->OnSwipe.Add(this, &MergeGame::OnSwipe);

    const LevelInfo& level =
        GetLevelInfo(_difficultyData, input, [](const LevelInfo& each) { return each.TurnsCount; });
    _board = Board(MaxMergeLevel());
    _spawnInfo = Merge2048::SpawnInfo(level.Spawns);
    _giftInfo = level.Gift;
    for (const int value : level.InitValues)
        AddElement(value);
    SetTurnsCount(level.TurnsCount);
    Score.Set(static_cast<float>(GetTotalScore()));
}

void MergeGame::OnSwipe(Direction direction) {
    if (_turnsCount < 1 || IsPaused.Value() || !_board.IsTurnEnabled())
        return;
    SoundEngine::PlaySound("minigames_2048_element_swap");
    // The running turn still owes its new tile and its count, so a swipe in the meantime is heard
    // but dropped.
    if (_turn.IsRunning())
        return;
    if (Slides slides = _board.MoveElements(direction); !slides.empty())
        _turn = StartRoutine(this, PlayTurn(std::move(slides)));
    else
        Nudge(direction);
}

Routine MergeGame::PlayTurn(Slides slides) {
    std::vector<Ref<MergeElement>> takenIn;
    // `slides` must keep the board's order: a tile near the edge has reached its cell in
    // `ElementAt` before the next one merges into it. The view that lies there is kept in
    // `takenIn` before its slot is overwritten.
    for (const Board::Slide& slide : slides) {
        if (slide.Merges)
            takenIn.push_back(ElementAt(slide.To));
        Node* tile = (ElementAt(slide.To) = std::exchange(ElementAt(slide.From), nullptr))->GetNode();
        TweenLocalPosition(this, tile, PlaceOf(slide.To), _moveTime).With(Ease::Linear);
    }
    co_await Seconds(_moveTime);

    FinishTweens(this);
    for (const Ref<MergeElement>& tile : takenIn) {
        tile->GetNode()->SetActive(false);
        _spareElements.push_back(tile);
    }
    int best = 0;
    for (const Board::Slide& slide : slides) {
        if (!slide.Merges)
            continue;
        const int level = _board.At(slide.To);
        ShowLevel(slide.To);
        ElementAt(slide.To)->AddMergeEffect();
        // The bubble shows what the total gains: with scores of 3 and 8, two tiles worth 6 become
        // one of 8, so "+2".
        ShowBubble("+" + GroupDigits(GetMergeInfo(level).Score - 2 * GetMergeInfo(level - 1).Score), PixelOf(slide.To));
        best = std::max(best, level);
    }
    if (best > 0)
        SoundEngine::PlaySound(best == MaxMergeLevel() ? "minigames_2048_gift"
                               : best > 3              ? "minigames_2048_merge_high"
                                                       : "minigames_2048_merge");
    EndTurn(static_cast<int>(takenIn.size()));
}

void MergeGame::EndTurn(int combo) {
    // The weights see the turn count before it drops, so the last turn counts as 1 left.
    _spawnInfo.UpdateWeights(combo, _turnsCount);
    AddElement(_spawnInfo.GetSpawnValue());
    SetTurnsCount(_turnsCount - 1);
    Score.Set(static_cast<float>(GetTotalScore()));

    // Checked first, because more turns can't help a board on which nothing moves.
    if (!_board.IsTurnEnabled()) {
        ShowNotice("Merge_stuck", _camera->WorldToScreen(_cellsHolder->Position()));
        ShowScore(SecondsBeforeScore);
    } else if (_turnsCount == 0) {
        // `PlayOnCount` is also the index that `PlayOn` gets once paid, so the turns offered are
        // the turns added.
        OfferPlayOn({.Title = "Merge_no_turns",
                     .Picture = "Goods/wooden-spoon",
                     .Gain = LocalizationEngine::GetTerm("Merge_more_turns", _playOnData.GetTurns(PlayOnCount())),
                     .Cost = _playOnData.GetCost(PlayOnCount())},
                    SecondsBeforeScreen);
    }
}

void MergeGame::PlayOn(int playOnIndex) {
    SetTurnsCount(_turnsCount + _playOnData.GetTurns(playOnIndex));
}

void MergeGame::AddElement(int level) {
    const std::optional<Cell> cell = _board.AddElement(level);
    if (!cell)
        return;
    ElementAt(*cell) = _spareElements.back();
    _spareElements.pop_back();
    ElementAt(*cell)->GetNode()->SetLocalPosition(PlaceOf(*cell));
    ShowLevel(*cell);
}

void MergeGame::ShowLevel(Cell cell) {
    const int level = _board.At(cell);
    ElementAt(cell)->Init(level, GetMergeInfo(level));
    // `GetMergeInfo` clamps a level beyond the list, but `_prizes` has no line for it.
    if (level <= MaxMergeLevel())
        _prizes[level - 1]->AddStarEffect();
    // A tile of the top level can't merge again, and mere slides don't come here, so it pays once.
    if (level == MaxMergeLevel())
        WinTokens(_giftInfo.Draw(), PixelOf(cell));
}

void MergeGame::Nudge(Direction direction) {
    constexpr float Way = 0.07f, OneWaySeconds = 0.07f;
    const Vec2 step = Merge2048::StepOf(direction);
    // An earlier nudge is finished first, as the move is relative and would otherwise start from a
    // displaced board.
    FinishTweens(_cellsHolder);
    TweenLocalMoveBy(_cellsHolder, _cellsHolder, Way * Vec3(step.x, 0, step.y), OneWaySeconds).Yoyo(2);
}

void MergeGame::SetTurnsCount(int turns) {
    _turnsCount = turns;
    _turnsText->SetText(std::to_string(turns));
    _turnsLeftText->SetTerm("Merge_turns_left", {std::to_string(turns)});
    BumpUp(_turnsText, _turnsText->GetNode());
}

const MergeInfo& MergeGame::GetMergeInfo(int level) const {
    return _mergeData[std::clamp(level, 1, MaxMergeLevel()) - 1];
}

// Empty cells are left out by hand, since `GetMergeInfo` would give level 0 the score of level 1.
int MergeGame::GetTotalScore() const {
    int total = 0;
    for (const Cell& cell : Board::Cells())
        total += _board.At(cell) ? GetMergeInfo(_board.At(cell)).Score : 0;
    return total;
}

Vec3 MergeGame::PlaceOf(Cell cell) {
    // Centres the board on its holder: with a side of 4 the shift is -1.5, so cell (0, 3) lies at
    // x -1.5 and z 1.5.
    const Vec2 place = Vec2(cell) + (1 - Board::Side) * 0.5f;
    return {place.x, 0, place.y};
}

Vec2 MergeGame::PixelOf(Cell cell) const {
    return _camera->WorldToScreen(_cellsHolder->ToWorld(PlaceOf(cell)));
}

void MergeGame::SaveAnalyticsData() {
    // Levels never fall and tiles vanish only into higher ones, so the highest tile left is the
    // best of the run.
    UnlockManager::instance->SaveMiniGameState("Merge2048_maxLevelElement", _board.HighestLevel());
}

}  // namespace game
