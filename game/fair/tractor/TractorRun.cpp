/*
 * Carries out the rules of a ride. `Advance` cuts a frame into short steps, and each step drives
 * the tractor, collects at most one item, looks for a crash and, if there is none, counts the
 * time. A crash or an empty tank changes `State`, which ends the steps until `PlayOn`, or
 * `PutBack` and then `Resume`, sets the ride going again.
 */
#include "game/fair/tractor/TractorRun.h"

#include <algorithm>
#include <utility>

#include "engine/core/Random.h"

namespace game::tractor {
namespace {

bool DrawPercent(int rate) {
    return Random::Shared().Range(0, 100) < rate;
}

/// How near the tractor's nose must come. This is wider than the things look: brushing past is enough.
float ReachOf(ItemKind kind) {
    return kind == ItemKind::BigHaystack ? 1.6f : 1.35f;
}

}  // namespace

// The tractor is built from the members, as the parameters have been moved from by then. `_tuning`
// and `_level` must therefore stay declared before `_tractor`.
TractorRun::TractorRun(LevelInfo info, Level level, Tuning tuning)
    : _info(std::move(info)),
      _level(std::move(level)),
      _tuning(std::move(tuning)),
      _tractor(_tuning.Driving, _level.TractorSpawn) {
    HP.Set(_tuning.PlayOn.StartHp);
    AddTime(_info.GetTotalDuration());
}

void TractorRun::Start() {
    for (int count = 0; count < _info.HaystackCount; ++count)
        SpawnHaystack();
    SpawnBooster();
    if (DrawPercent(_info.GiftSpawnRate))
        Spawn(ItemKind::Gift);
    Resume();
}

/// Drives in short steps, so that a slow frame neither widens a bend nor jumps over a stone.
void TractorRun::Advance(float seconds, Vec2 wish) {
    constexpr float StepsPerSecond = 120;
    // A frame of 0.02 seconds gives 2.4, hence 3 steps of about 0.0067 seconds. At zero seconds
    // there is no step, and so no division by zero.
    const float steps = std::ceil(seconds * StepsPerSecond);
    for (float step = 0; step < steps && State.Value() == GameState::Playing; ++step)
        Step(seconds / steps, wish);
}

void TractorRun::PutBack() {
    _tractor.ReSpawn(_tuning.Respawn.RespawnTimeStep);
    // Taken anew at the new place, so that the next step does not hold an old touch for a new one.
    _touchesTrailer = _tractor.TouchesTrailer();
}

void TractorRun::PlayOn(const PlayOnInfo& bought) {
    // Only a wreck goes back along its track. After an empty tank the tractor drives on from where
    // it stands.
    if (State.Value() == GameState::TractorBroken)
        PutBack();
    AddTime(bought.Timer);
    HP.Set(HP.Value() + bought.AddHP);
    Resume();
}

void TractorRun::Step(float seconds, Vec2 wish) {
    _tractor.Drive(seconds, wish, Stage());

    const auto reached = std::ranges::find_if(_items, [&](const Collectable& item) {
        return glm::distance(item.Position, _tractor.Nose()) < ReachOf(item.Kind);
    });
    if (reached != _items.end())
        Collect(*reached);

    // Only a new touch counts: a tractor that was put back may stand among its trailers.
    const bool touchedBefore = std::exchange(_touchesTrailer, _tractor.TouchesTrailer());
    // A crash skips the count, so the time of that step is not charged.
    if ((_touchesTrailer && !touchedBefore) || _level.IsBlocked(_tractor.Nose(), Tractor::Radius))
        OnTractorHit();
    else if ((_startedSecond += seconds) >= 1)
        CountSecond();
}

void TractorRun::CountSecond() {
    // Keeps what exceeds the second, so that the clock does not drift.
    _startedSecond -= 1;
    TimeLeft.Set(TimeLeft.Value() - 1);
    if (TimeLeft.Value() < 1) {
        _win = true;
        State.Set(GameState::TimeExpired);
    } else if (const int index = _info.GetStateIndex(StateIndex.Value(), TimeLeft.Value());
               index > StateIndex.Value()) {
        // The index has to change first, for `SpawnBooster` takes its chance from the current
        // stage.
        StateIndex.Set(index);
        SpawnBooster();
    }
}

void TractorRun::AddTime(int seconds) {
    // With 40 of 60 seconds left, a can of 30 makes the full tank 70, while one of 10 leaves it at
    // 60. The total is set first, because listeners to `TimeLeft` read it.
    _totalDuration = std::max(_totalDuration, TimeLeft.Value() + seconds);
    TimeLeft.Set(TimeLeft.Value() + seconds);
}

// The item is a copy, because erasing it would invalidate a reference into `_items`.
void TractorRun::Collect(Collectable item) {
    std::erase_if(_items, [&](const Collectable& other) { return other.Id == item.Id; });
    int gain = 0;
    if (item.Kind == ItemKind::Booster) {
        gain = Stage().BoosterItemStrength;
        AddTime(gain);
        _tractor.Axelerate();
    } else if (item.Kind != ItemKind::Gift) {
        gain = item.Kind == ItemKind::BigHaystack ? Stage().BigStarPoints : Stage().StarPoints;
        Score.Set(Score.Value() + gain);
        _tractor.AddTrailer();
        // Each haystack taken is replaced at once, so their number holds as long as the level
        // finds a place.
        SpawnHaystack();
    }
    OnCollected.Raise(item, gain);
}

void TractorRun::OnTractorHit() {
    HP.Set(std::max(0, HP.Value() - 1));
    if (HP.Value() > 0)
        return State.Set(GameState::TractorRespawning);
    // An earlier empty tank may have set this to true before the player bought more time.
    _win = false;
    State.Set(GameState::TractorBroken);
}

void TractorRun::SpawnHaystack() {
    Spawn(DrawPercent(Stage().BigHaystackRate) ? ItemKind::BigHaystack : ItemKind::Haystack);
}

void TractorRun::SpawnBooster() {
    if (Random::Shared().Range(0, 101) <= Stage().BoosterItemWeight)
        Spawn(ItemKind::Booster);
}

void TractorRun::Spawn(ItemKind kind) {
    std::vector<Vec2> taken{_tractor.Nose()};
    for (const Pose& trailer : _tractor.Trailers())
        taken.push_back(trailer.Position);
    for (const Collectable& item : _items)
        taken.push_back(item.Position);
    // If the level finds no place, nothing is laid down and no event is raised.
    if (const std::optional<Vec2> position = _level.GetItemSpawnPosition(taken))
        OnPlaced.Raise(_items.emplace_back(Collectable{++_lastItemId, kind, *position}));
}

}  // namespace game::tractor
