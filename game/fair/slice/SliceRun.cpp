#include "game/fair/slice/SliceRun.h"

#include <algorithm>

#include "engine/core/Math.h"

namespace game::slice {
namespace {

/// The run goes on in steps of this length, in which even the fastest chop meets the table.
constexpr float StepSeconds = 1.0f / 240;

}  // namespace

SliceRun::SliceRun(const LevelData& level, const Tuning& tuning)
    : _tuning(tuning), _table(level, tuning.Shapes), _knife(tuning.Knife), _moveSpeed(level.Stages.at(0).Speed) {}

int SliceRun::CurrentScore() const {
    const bool isComplete = State.Value() == GameState::GameComplete;
    return static_cast<int>(isComplete ? Score.Value() : Score.Value() * _table.Level().LoseReward / 100);
}

void SliceRun::Advance(float seconds, bool isHolding) {
    for (_secondsDue += seconds; _secondsDue >= StepSeconds; _secondsDue -= StepSeconds) {
        if (State.Value() == GameState::Playing)
            Step(isHolding);
    }
}

void SliceRun::PlayOn() {
    _knife.Revive();
    State.Set(GameState::Playing);
}

void SliceRun::Step(bool isHolding) {
    DecayCombo();
    MoveTable();
    if (isHolding)
        _knife.Cut(_tuning.Knife.GetCutTime(Combo.Value()));
    if (_knife.Advance(StepSeconds))
        OnChopped.Raise();
    if (TableItem* item = _table.UnderKnife())
        Touch(*item);
}

void SliceRun::MoveTable() {
    const LevelData& level = _table.Level();
    _table.Move(_moveSpeed * StepSeconds);
    const int stage = level.GetStateIndex(_table.Length());
    const float speed = level.Stages[stage].Speed;
    if (stage > StageIndex.Value()) {
        _acceleration = std::abs(speed - _moveSpeed) / std::max(level.SpeedChangeTime, StepSeconds);
        StageIndex.Set(stage);
    }
    _moveSpeed = MoveToward(_moveSpeed, speed, _acceleration * StepSeconds);
}

void SliceRun::DecayCombo() {
    const ComboSettings& combo = _tuning.Combo;
    _timeWithoutCut += StepSeconds;
    _tickTimer += StepSeconds;
    if (_timeWithoutCut < combo.ComboDecreaseTime || _tickTimer < combo.ComboDecreaseTick)
        return;
    _tickTimer = 0;
    _comboScore = std::max(0.0f, _comboScore - combo.ComboDecreasePoints);
    Combo.Set(combo.GetCombo(_comboScore));
}

void SliceRun::Touch(TableItem& item) {
    // The finish is tall enough to meet a raised knife.
    if (item.Shape.ElementType == TableElementType::Finish)
        State.Set(GameState::GameComplete);
    else if (_knife.IsDown() && item.Shape.PartsCount > 0)
        CutInto(item);
    else if (_knife.IsDown() && !item.IsSpent)
        HitBlocker(item);
}

void SliceRun::CutInto(TableItem& item) {
    const ElementShape& shape = item.Shape;
    const float share = InverseLerp(item.Start + shape.Margin, item.End() - shape.Margin, _table.Length());
    const std::vector<int> parts = _tuning.Cut.Cut(item.IsCut, static_cast<int>(share * shape.PartsCount));
    if (parts.empty())
        return;
    OnPartsCut.Raise(item, parts);
    if (shape.ElementType == TableElementType::Vegetable)
        AddScore(_table.Level().PartReward * parts.size());
    else if (!std::exchange(_isBonusCollected, true))
        OnBonusCollected.Raise();
}

void SliceRun::HitBlocker(TableItem& item) {
    item.IsSpent = true;
    _comboScore = 0;
    Combo.Set(1);
    if (item.Shape.ElementType == TableElementType::SoftBlocker) {
        ++_softBlockerHitAmount;
        _knife.Stun();
        OnStunned.Raise();
    } else {
        ++_hardBlockerHitAmount;
        State.Set(GameState::GameOver);
    }
}

void SliceRun::AddScore(float addScore) {
    const int level = _tuning.Combo.GetCombo(_comboScore + addScore);
    _comboScore = std::min<float>(_comboScore + addScore, _tuning.Combo.MaxComboScore);
    _timeWithoutCut = 0;
    Score.Set(Score.Value() + addScore);
    if (level > Combo.Value())
        Combo.Set(level);
}

}  // namespace game::slice
