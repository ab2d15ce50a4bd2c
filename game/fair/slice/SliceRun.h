#pragma once

#include "game/fair/minigame/EventProperty.h"
#include "game/fair/slice/Knife.h"
#include "game/fair/slice/Table.h"

namespace game::slice {

enum class GameState { Playing, GameOver, GameComplete };

/// The rules of one run, without a scene and the same at any frame rate. Slices score and raise the combo, which makes
/// the knife faster; a soft blocker stuns the knife, a hard one stops the run.
class SliceRun : public Object {
public:
    EventProperty<GameState> State;
    EventProperty<float> Score;
    EventProperty<int> StageIndex;
    EventProperty<int> Combo{1};

    /// One touch of the blade has taken these slices off.
    Event<const TableItem&, const std::vector<int>&> OnPartsCut;
    Event<> OnChopped, OnStunned, OnBonusCollected;

    SliceRun(const LevelData& level, const Tuning& tuning);

    Table& GetTable() { return _table; }
    const Table& GetTable() const { return _table; }
    const Knife& GetKnife() const { return _knife; }
    float ComboProgress() const { return _tuning.Combo.GetProgress(_comboScore); }
    /// What the run pays if it ends now: the whole score only at the finish.
    int CurrentScore() const;
    int SoftBlockerHitAmount() const { return _softBlockerHitAmount; }
    int HardBlockerHitAmount() const { return _hardBlockerHitAmount; }

    void Advance(float seconds, bool isHolding);
    /// Goes on after a hard blocker, which then does no more harm.
    void PlayOn();

private:
    void Step(bool isHolding);
    void MoveTable();
    void DecayCombo();
    void Touch(TableItem& item);
    void CutInto(TableItem& item);
    void HitBlocker(TableItem& item);
    void AddScore(float addScore);

    Tuning _tuning;
    Table _table;
    Knife _knife;
    double _secondsDue = 0;
    float _moveSpeed = 0, _acceleration = 0;
    float _comboScore = 0, _timeWithoutCut = 0, _tickTimer = 0;
    int _softBlockerHitAmount = 0, _hardBlockerHitAmount = 0;
    bool _isBonusCollected = false;
};

}  // namespace game::slice
