#include "game/fair/slice/Table.h"

#include <algorithm>

#include "engine/core/Errors.h"
#include "engine/core/Random.h"

namespace game::slice {

using enum TableElementType;

TableItem* Table::UnderKnife() {
    for (TableItem& item : _items) {
        if (item.Start + item.Shape.Margin <= _length && _length < item.End() - item.Shape.Margin)
            return &item;
    }
    return nullptr;
}

void Table::GenerateLevel() {
    // The start screen has hidden the table: the player needs a moment before the first blocker.
    constexpr float SafeLead = 4;
    _isBonusDue = Random::Shared().Range(0, 100) < _level.BonusRate;
    while (_filledTo < std::min(SpawnX, _level.GetTotalLength()))
        Place(_filledTo < SafeLead ? Vegetable : GetTableElementType());
    if (_filledTo >= _level.GetTotalLength())
        Place(Finish);
}

void Table::Move(float distance) {
    constexpr float FinishDistance = 35, GapBeforeFinish = 1;
    _length += distance;
    if (!_isFinishSpawned && _length + FinishDistance >= _level.GetTotalLength()) {
        _filledTo += GapBeforeFinish;
        Place(Finish);
    }
    while (!_items.empty() && _items.front().End() - _length < CutX) {
        OnRemoved.Raise(_items.front());
        _items.pop_front();
        SpawnNewElements();
    }
}

void Table::SpawnNewElements() {
    while (!_isFinishSpawned && _filledTo - _length < SpawnX) {
        if (_isBonusDue && _items.back().Shape.ElementType == HardBlocker) {
            _isBonusDue = false;
            Place(Bonus);
            Place(HardBlocker);
        } else {
            Place(GetTableElementType());
        }
    }
}

TableElementType Table::GetTableElementType() const {
    if (_items.back().Shape.ElementType != Vegetable)
        return Vegetable;
    const StateInfo& stage = _level.Stages[_level.GetStateIndex(_length)];
    const int draw = Random::Shared().Range(0, 100);
    if (draw < stage.SoftBlockerRate)
        return SoftBlocker;
    return draw < stage.SoftBlockerRate + stage.HardBlockerRate ? HardBlocker : Vegetable;
}

void Table::Place(TableElementType type) {
    const VegetableType kind = _level.Vegetables[Random::Shared().Range(0, static_cast<int>(_level.Vegetables.size()))];
    const auto shape = std::ranges::find_if(_shapes, [&](const ElementShape& each) {
        return each.ElementType == type && (type != Vegetable || each.Vegetable == kind);
    });
    if (shape == _shapes.end())
        throw ContentError("the slicing game has no {}", type == Vegetable ? NameOf(kind) : NameOf(type));

    _items.push_back({.Shape = *shape,
                      .ShapeIndex = static_cast<int>(shape - _shapes.begin()),
                      .Start = _filledTo,
                      .IsCut = std::vector<bool>(shape->PartsCount)});
    _filledTo = _items.back().End();
    _isFinishSpawned = type == Finish;
    OnPlaced.Raise(_items.back());
}

}  // namespace game::slice
