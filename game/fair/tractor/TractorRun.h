#pragma once

#include <vector>

#include "game/fair/minigame/EventProperty.h"
#include "game/fair/tractor/Level.h"

namespace game::tractor {

enum class GameState { PreLoad, Playing, TimeExpired, TractorBroken, TractorRespawning };

enum class ItemKind { Haystack, BigHaystack, Booster, Gift };

/// What lies on the field to be driven over.
struct Collectable {
    int Id = 0;
    ItemKind Kind = ItemKind::Haystack;
    Vec2 Position{0};
};

/// The rules of one hay ride. They need no scene, and are the same at any frame rate.
class TractorRun {
public:
    EventProperty<GameState> State{GameState::PreLoad};
    EventProperty<int> Score, StateIndex, HP, TimeLeft;

    Event<const Collectable&> OnPlaced;
    /// Something was driven over, and brought so many points or seconds. What a gift holds is for the listener to draw.
    Event<const Collectable&, int> OnCollected;

    TractorRun(LevelInfo info, Level level, Tuning tuning);

    const LevelInfo& Info() const { return _info; }
    const Level& GetLevel() const { return _level; }
    const Tractor& GetTractor() const { return _tractor; }
    const std::vector<Collectable>& Items() const { return _items; }
    /// The seconds of a full tank.
    int TotalDuration() const { return _totalDuration; }
    /// The time has run out, and no last heart was lost since.
    bool Win() const { return _win; }

    /// Strews the field, and lets the tractor drive off.
    void Start();
    /// Drives on, if the run is `Playing`. `wish` is where the player steers, or zero.
    void Advance(float seconds, Vec2 wish);
    /// After a crash: puts the tractor back along its track, where it waits for `Resume`.
    void PutBack();
    void Resume() { State.Set(GameState::Playing); }
    void PlayOn(const PlayOnInfo& bought);

private:
    const StateInfo& Stage() const { return _info.Stages[StateIndex.Value()]; }
    void Step(float seconds, Vec2 wish);
    void CountSecond();
    void AddTime(int seconds);
    void Collect(Collectable item);
    void OnTractorHit();
    void SpawnHaystack();
    void SpawnBooster();
    void Spawn(ItemKind kind);

    LevelInfo _info;
    Level _level;
    Tuning _tuning;
    Tractor _tractor;
    std::vector<Collectable> _items;
    int _lastItemId = 0;
    int _totalDuration = 0;
    float _startedSecond = 0;
    bool _win = false;
    bool _touchesTrailer = false;
};

}  // namespace game::tractor
