/*
 * Runs on a tick each second that either clears the road or lets cars come and go. The tutorial is
 * asked first, then the countdown of a requested pause; only when neither holds the road are cars
 * spawned and expired. The models and the drive template load in the background, and nothing
 * spawns until the template and at least one model are there.
 */
#include "game/farm/traffic/MovingCarsManager.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Random.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/clips/Animator.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr std::string_view DriveTemplate = "Prefabs/MovingCarsAnimation/moving_car";
constexpr std::string_view DriveClip = "car_moving";

struct Lane {
    float ClipSpeed;
    Vec3 Place;
};
const Lane Lanes[] = {{1, {0, 0.35f, 0}}, {-1, {1.4f, 0.35f, 0}}};

/// A car that has to make way may be in full view.
void ShrinkAway(Node& drive) {
    constexpr float Seconds = 0.25f;
    TweenScale(&drive, drive.Find("car_root"), 0.0f, Seconds);
    drive.DestroyAfter(Seconds);
}

}  // namespace

void MovingCarsManager::Initialize(PlayerState& /*state*/) {
    const auto cars = DB::instance->GameData.List<cfg::Car>();
    // The slots must exist before the loads begin, since each callback writes to its own index, in
    // whatever order they finish.
    _carsPrefabs.resize(cars.size());
    for (size_t index = 0; const cfg::Car& car : cars)
        LoadAsync<Template>(this, car.Prefab,
                            [this, at = index++](Asset<Template> model) { _carsPrefabs[at] = model; });
    LoadAsync<Template>(this, DriveTemplate, [this](Asset<Template> drive) { _movingCarAnimationPrefab = drive; });
    _currentSpawnDelay = GetRandSpawnDelay();
    EventAggregator::instance->OnSecondTick.Add(this, &MovingCarsManager::PerSecondUpdate);
}

void MovingCarsManager::StopSpawnCarsForTime(int seconds) {
    _stopSpawnTime = seconds;
    Paused = true;
}

void MovingCarsManager::PerSecondUpdate(float delta) {
    // The countdown below stands still while this branch is taken.
    if (!TutorialManager::instance->IsTutorialCompleted() || IsVazezaziTutorialActive) {
        DestroyCars();
    } else if (_stopSpawnTime > 0) {
        // After a request for 3 seconds, three ticks clear the road and the fourth opens it again.
        DestroyCars();
        --_stopSpawnTime;
    } else {
        Paused = false;
        SpawnCars();
        DestroyExpiredCars(delta);
    }
}

void MovingCarsManager::SpawnCars() {
    std::vector<Asset<Template>> models = _carsPrefabs;
    std::erase(models, nullptr);
    if (models.empty() || !_movingCarAnimationPrefab)
        return;
    // A delay of 3 lets three ticks pass and spawns on the fourth. Ticks spent waiting for models
    // don't count.
    if (_passedSecondsCount < _currentSpawnDelay) {
        ++_passedSecondsCount;
        return;
    }

    Random& random = Random::Shared();
    Node* drive = _movingCarAnimationPrefab->Instantiate();
    Node* model = models[random.Range(0, static_cast<int>(models.size()))]->Instantiate(drive->Find("car_root"));
    const Lane& lane = Lanes[random.Range(0, static_cast<int>(std::size(Lanes)))];
    model->SetLocalPosition(lane.Place);
    // The second lane plays the same clip backwards, so its cars must face the other way: a clip
    // speed of 1 flips the z scale, and -1 leaves it as it was.
    model->SetLocalScale(model->LocalScale() * Vec3(1, 1, -lane.ClipSpeed));

    auto* animator = drive->Get<Animator>();
    animator->SetFloat("SpeedMultiplier", lane.ClipSpeed);
    animator->Play(DriveClip);
    // Rounded up, so a clip of 7.2 seconds gets 8 and isn't cut short.
    _cars.push_back({drive, static_cast<int>(std::ceil(animator->ClipLength(DriveClip)))});
    _passedSecondsCount = 0;
    _currentSpawnDelay = GetRandSpawnDelay();
}

void MovingCarsManager::DestroyExpiredCars(float delta) {
    for (DrivingCar& car : _cars) {
        car.SecondsLeft -= static_cast<int>(delta);
        if (car.SecondsLeft < 1 && car.Drive)
            car.Drive->Destroy();
    }
    // An entry goes when its drive is gone, not when its seconds run out.
    std::erase_if(_cars, [](const DrivingCar& car) { return !car.Drive; });
}

void MovingCarsManager::DestroyCars() {
    // The list is emptied first, so each car is told to shrink only once and its expiry no longer
    // touches it.
    for (const DrivingCar& car : std::exchange(_cars, {})) {
        if (car.Drive)
            ShrinkAway(*car.Drive);
    }
}

int MovingCarsManager::GetRandSpawnDelay() {
    const cfg::MovingCarsSettings& settings = DB::instance->GameData.MovingCarsSettings();
    return Random::Shared().Range(settings.MinCarSpawnDelay, settings.MaxCarSpawnDelay);
}

}  // namespace game
