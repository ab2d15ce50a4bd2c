#pragma once

#include <deque>
#include <vector>

#include "engine/core/Event.h"
#include "game/fair/slice/SliceData.h"

namespace game::slice {

/// One thing on the table.
struct TableItem {
    ElementShape Shape;
    int ShapeIndex = 0;
    float Start = 0;  ///< how far the table has travelled when its near end is under the knife
    std::vector<bool> IsCut;
    bool IsSpent = false;  ///< a blocker stops the knife only once

    float End() const { return Start + Shape.Length; }
};

/// The moving table: lays things out far ahead of the knife, and takes them away behind it.
class Table {
public:
    /// Things lie between these two places, as seen from the knife.
    static constexpr float CutX = -5, SpawnX = 34;

    /// Items come and go in the same order.
    Event<const TableItem&> OnPlaced, OnRemoved;

    Table(LevelData level, std::vector<ElementShape> shapes) : _level(std::move(level)), _shapes(std::move(shapes)) {}

    const LevelData& Level() const { return _level; }
    const std::deque<TableItem>& Items() const { return _items; }
    /// The distance travelled.
    float Length() const { return _length; }
    /// The thing that the blade meets; null if there is none, or only its margin.
    TableItem* UnderKnife();

    void GenerateLevel();
    void Move(float distance);

private:
    void SpawnNewElements();
    TableElementType GetTableElementType() const;
    void Place(TableElementType type);

    LevelData _level;
    std::vector<ElementShape> _shapes;
    std::deque<TableItem> _items;
    float _length = 0;
    float _filledTo = CutX;
    bool _isBonusDue = false;
    bool _isFinishSpawned = false;
};

}  // namespace game::slice
