/*
 * Keeps the rules of the sliding game apart from its display: which cells tiles slide to, which
 * pairs merge, and how likely each new level is. `MoveElements` changes the levels at once and
 * returns the slides for the caller to show. The caller then adds a tile and asks `IsTurnEnabled`
 * whether play goes on. Merges also feed `UpdateWeights`, whose weights `GetSpawnValue` draws
 * from.
 */
#include "game/fair/merge/MergeBoard.h"

#include <algorithm>
#include <numeric>

#include "engine/core/Random.h"

namespace game::Merge2048 {

Cell StepOf(Direction direction) {
    // The entries follow the order of the enum `Direction`, with y pointing up.
    const Cell steps[] = {{0, 0}, {0, 1}, {1, 0}, {0, -1}, {-1, 0}};
    return steps[static_cast<int>(direction)];
}

Direction DirectionOf(Vec2 way) {
    // The uneven comparisons give each diagonal to one side: (1, 1) is Up, (-1, 1) is Left. A zero
    // way ends up as Right.
    if (way.y >= way.x && way.y > -way.x)
        return Direction::Up;
    if (way.y > way.x)
        return Direction::Left;
    return way.y < -way.x ? Direction::Down : Direction::Right;
}

std::vector<Cell> Board::Cells() {
    std::vector<Cell> cells;
    for (int index = 0; index < Side * Side; ++index)
        cells.emplace_back(index / Side, index % Side);
    return cells;
}

std::optional<Cell> Board::AddElement(int level) {
    std::vector<Cell> empty = Cells();
    std::erase_if(empty, [this](Cell cell) { return At(cell) != 0; });
    if (empty.empty())
        return std::nullopt;
    const Cell cell = empty[Random::Shared().Range(0, static_cast<int>(empty.size()))];
    Put(cell, level);
    return cell;
}

std::vector<Board::Slide> Board::MoveElements(Direction direction) {
    const Cell step = StepOf(direction);
    std::vector<Cell> cells = Cells();
    // The tiles nearest to the edge settle first.
    if (step.x + step.y > 0)
        std::ranges::reverse(cells);

    std::vector<Slide> slides;
    // A tile made in this move takes in no other: with levels 1, 1, 2 from the bottom, Down gives
    // 2, 2 and not 3.
    const auto hasMerged = [&](Cell cell) {
        return std::ranges::any_of(slides, [=](const Slide& slide) { return slide.Merges && slide.To == cell; });
    };
    for (const Cell& from : cells) {
        // `None` has a zero step, so a tile would otherwise merge with itself.
        if (At(from) == 0 || direction == Direction::None)
            continue;
        Slide slide{from, from};
        while (Contains(slide.To + step) && At(slide.To + step) == 0)
            slide.To += step;
        if (CanMerge(from, slide.To + step) && !hasMerged(slide.To + step))
            slide = {from, slide.To + step, true};
        if (slide.To == from)
            continue;
        Put(slide.To, At(from) + slide.Merges);
        Put(from, 0);
        slides.push_back(slide);
    }
    return slides;
}

bool Board::IsTurnEnabled() const {
    return std::ranges::any_of(Cells(), [this](Cell cell) {
        return At(cell) == 0 || CanMerge(cell, cell + Cell(1, 0)) || CanMerge(cell, cell + Cell(0, 1));
    });
}

int Board::HighestLevel() const {
    return At(std::ranges::max(Cells(), {}, [this](Cell cell) { return At(cell); }));
}

SpawnInfo::SpawnInfo(std::vector<ElementSpawnInfo> levels) : _levels(std::move(levels)) {
    for (const ElementSpawnInfo& level : _levels)
        _spawnWeights.push_back(level.BaseSpawnWeight);
}

int SpawnInfo::GetSpawnValue() const {
    int draw = Random::Shared().Range(0, std::reduce(_spawnWeights.begin(), _spawnWeights.end()));
    // With weights 80 and 20, a draw of 85 passes level 1, leaves 5 and gives level 2.
    for (int level = 1; const int weight : _spawnWeights) {
        if (draw < weight)
            return level;
        draw -= weight;
        ++level;
    }
    return 1;
}

void SpawnInfo::UpdateWeights(int combo, int turnsLeft) {
    // Changes add up over the run; a turn without a merge leaves the weights alone.
    if (combo == 0)
        return;
    for (size_t index = 0; const ElementSpawnInfo& level : _levels) {
        int& weight = _spawnWeights[index++];
        weight += combo == 1 ? level.ModOne : combo == 2 ? level.ModTwo : level.ModThreePlus;
        if (turnsLeft < level.TurnsMod || weight < 0)
            weight = 0;
    }
}

int PlayOnData::GetTurns(int playOnIndex) const {
    return static_cast<int>(PlayOnRow(TurnAddMod, TurnAddModStep, playOnIndex) * static_cast<float>(BaseTurnAddValue));
}

}  // namespace game::Merge2048
