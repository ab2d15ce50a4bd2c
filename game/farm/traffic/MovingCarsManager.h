#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "game/core/BaseManager.h"

namespace game {

/// Sends a car along the high road now and then. The cars are scenery, and are not saved.
class MovingCarsManager : public BaseManager<MovingCarsManager> {
public:
    /// Whether the road is being kept clear.
    bool Paused = false;
    /// While true, no car is on the road. The lesson in which the carter comes sets it, and has the road to itself.
    bool IsVazezaziTutorialActive = false;

    void Initialize(PlayerState& state) override;

    /// Clears the road within a second, and keeps it clear for so many seconds.
    void StopSpawnCarsForTime(int seconds);

private:
    struct DrivingCar {
        Ref<Node> Drive;
        int SecondsLeft = 0;
    };

    void PerSecondUpdate(float delta);
    void SpawnCars();
    void DestroyExpiredCars(float delta);
    void DestroyCars();
    static int GetRandSpawnDelay();

    std::vector<Asset<Template>> _carsPrefabs;  // one for each document; none while it loads
    Asset<Template> _movingCarAnimationPrefab;
    std::vector<DrivingCar> _cars;
    int _passedSecondsCount = 0;
    int _currentSpawnDelay = 0;
    int _stopSpawnTime = 0;
};

}  // namespace game
