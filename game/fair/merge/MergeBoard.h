#pragma once

#include <array>
#include <optional>
#include <vector>

#include "game/Game.h"
#include "game/fair/minigame/MiniGameData.h"

/// The rules of the merging game. They need no scene.
namespace game::Merge2048 {

enum class Direction { None, Up, Right, Down, Left };

/// The direction of a way on the screen. An exact diagonal counts for the direction that follows it against the clock.
Direction DirectionOf(Vec2 way);

/// A place on the board, counted from the bottom left.
using Cell = glm::ivec2;
Cell StepOf(Direction direction);

/// A square of tiles, each of a level from 1 on. Two of a level that slide into each other become one of the next.
class Board {
public:
    static constexpr int Side = 4;

    struct Slide {
        Cell From, To;
        /// The tile takes in the one that lies there.
        bool Merges = false;
    };

    explicit Board(int maxMergeLevel) : _maxMergeLevel(maxMergeLevel) {}

    static std::vector<Cell> Cells();
    /// The level of the tile that lies there; 0 for an empty cell.
    int At(Cell cell) const { return _levels[cell.x][cell.y]; }
    void Put(Cell cell, int level) { _levels[cell.x][cell.y] = level; }
    /// Puts a tile into any empty cell and returns which; none on a full board.
    std::optional<Cell> AddElement(int level);

    /// All tiles slide as far as they can, and each merges once at most. Gives those that have moved, in that order.
    std::vector<Slide> MoveElements(Direction direction);
    /// Whether any tile can move.
    bool IsTurnEnabled() const;
    /// The level of the highest tile; 0 on an empty board.
    int HighestLevel() const;

private:
    static bool Contains(Cell cell) { return cell == glm::clamp(cell, 0, Side - 1); }
    bool CanMerge(Cell a, Cell b) const { return Contains(b) && At(a) == At(b) && At(a) < _maxMergeLevel; }

    int _maxMergeLevel;
    std::array<std::array<int, Side>, Side> _levels{};
};

/// How likely new tiles of one level are.
struct ElementSpawnInfo {
    int BaseSpawnWeight = 0;
    /// What a turn with so many merges adds to the weight.
    int ModOne = 0, ModTwo = 0, ModThreePlus = 0;
    /// A merge with fewer turns left than this ends the level's chance.
    int TurnsMod = 0;
};
BOOST_DESCRIBE_STRUCT(ElementSpawnInfo, (), (BaseSpawnWeight, ModOne, ModTwo, ModThreePlus, TurnsMod))

/// Draws the levels of new tiles: the more the player merges, the higher they are.
class SpawnInfo {
public:
    /// The list begins with level 1.
    explicit SpawnInfo(std::vector<ElementSpawnInfo> levels = {});

    /// Draws the level of the next tile; 1 if all weights are 0.
    int GetSpawnValue() const;
    void UpdateWeights(int combo, int turnsLeft);
    const std::vector<int>& SpawnWeights() const { return _spawnWeights; }

private:
    std::vector<ElementSpawnInfo> _levels;
    std::vector<int> _spawnWeights;
};

struct LevelInfo : LevelDifficultyInfo {
    int TurnsCount = 0;
    /// The levels of the tiles that lie there at the start.
    std::vector<int> InitValues;
    GiftInfo Gift;
    std::vector<ElementSpawnInfo> Spawns;
};
BOOST_DESCRIBE_STRUCT(LevelInfo, (LevelDifficultyInfo), (TurnsCount, InitValues))
REQUIRED(LevelInfo, TurnsCount, InitValues)

struct PlayOnData : PlayOnPrices {
    int BaseTurnAddValue = 0;
    std::vector<float> TurnAddMod;
    float TurnAddModStep = 0;

    int GetTurns(int playOnIndex) const;
};
BOOST_DESCRIBE_STRUCT(PlayOnData, (PlayOnPrices), (BaseTurnAddValue, TurnAddMod, TurnAddModStep))
REQUIRED(PlayOnData, BaseHardValue, HardValueMod, BaseTurnAddValue, TurnAddMod)

}  // namespace game::Merge2048
