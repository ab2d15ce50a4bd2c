#include "game/fair/merge/MergeBoard.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace game::Merge2048;

constexpr int CakeLevel = 7;

TEST(MergeBoard, MergesEachTileOnceFromTheEdgeInwardsInAllDirections) {
    struct Case {
        std::string Before, After;  // from the edge towards which they slide
    };
    for (const Direction direction : {Direction::Up, Direction::Right, Direction::Down, Direction::Left}) {
        const Cell step = StepOf(direction), edge = glm::clamp(Cell(1) + step * 2, 0, 3);
        for (const Case& c : {Case{"2220", "3200"}, Case{"2222", "3300"}, Case{"1120", "2200"}, Case{"2011", "2200"},
                              Case{"0101", "2000"}, Case{"1210", "1210"}, Case{"7070", "7700"}}) {
            SCOPED_TRACE(c.Before + " in direction " + std::to_string(static_cast<int>(direction)));
            Board board(CakeLevel);
            for (int place = 0; place < Board::Side; ++place)
                board.Put(edge - step * place, c.Before[place] - '0');
            EXPECT_EQ(board.MoveElements(direction).empty(), c.Before == c.After);
            for (int place = 0; place < Board::Side; ++place)
                EXPECT_EQ(board.At(edge - step * place), c.After[place] - '0') << "place " << place;
        }
    }
}

TEST(MergeBoard, WhenFullAllowsATurnOnlyForEqualNeighboursBelowTheTop) {
    for (const auto& [pair, allowsTurn] : {std::pair(3, true), std::pair(CakeLevel, false)}) {
        Board board(CakeLevel);
        for (const Cell& cell : Board::Cells())
            board.Put(cell, 1 + (cell.x + cell.y) % 2);
        board.Put({3, 2}, pair);
        board.Put({3, 3}, pair);
        EXPECT_EQ(board.IsTurnEnabled(), allowsTurn);
        EXPECT_FALSE(board.AddElement(1));
    }
}

TEST(MergeBoard, MergesMakeBetterTilesLikelyUntilTheTurnsRunShort) {
    SpawnInfo spawns({{.BaseSpawnWeight = 5, .ModOne = -9, .ModTwo = -2}, {.ModOne = 1, .ModTwo = 4, .TurnsMod = 6}});
    struct Turn {
        int Merges, TurnsLeft;
        std::vector<int> Weights;
        int OnlyLevel;
    };
    for (const Turn& turn :
         {Turn{0, 9, {5, 0}, 1}, Turn{2, 8, {3, 4}, 0}, Turn{1, 6, {0, 5}, 2}, Turn{1, 5, {0, 0}, 1}}) {
        spawns.UpdateWeights(turn.Merges, turn.TurnsLeft);
        EXPECT_EQ(spawns.SpawnWeights(), turn.Weights);
        if (turn.OnlyLevel)
            EXPECT_EQ(spawns.GetSpawnValue(), turn.OnlyLevel);
    }
}

TEST(MergeBoard, ADiagonalSwipeCountsForTheNextDirectionAgainstTheClock) {
    using enum Direction;
    const std::pair<Vec2, Direction> swipes[] = {{{1, 1}, Up},    {{-1, 1}, Left}, {{-1, -1}, Down}, {{1, -1}, Right},
                                                 {{3, 2}, Right}, {{-2, 3}, Up},   {{-3, -2}, Left}, {{2, -3}, Down}};
    for (const auto& [way, direction] : swipes)
        EXPECT_EQ(DirectionOf(way), direction) << way.x << ", " << way.y;
}

}  // namespace
}  // namespace tests
