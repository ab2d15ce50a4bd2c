/*
 * Shows the train of the rules as vehicles: the first is the tractor, and each one after it is the
 * trailer with the index one lower. `Show` makes the vehicles that are lacking and moves them all,
 * while the animations go to those that exist by then.
 */
#include "game/fair/tractor/TractorTrain.h"

#include <algorithm>

#include "engine/draw/visuals/Particles.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "game/fair/tractor/TractorVehicle.h"

namespace game::tractor {

COMPONENT(TractorTrain)

void TractorTrain::Show(const Tractor& tractor, bool isDriving) {
    const std::vector<Pose>& trailers = tractor.Trailers();
    while (_vehicles.size() <= trailers.size()) {
        // The prefabs take turns: of three, vehicle 3 gets number 0 again, and vehicle 4 number 1.
        const std::string& prefab = _trailerPrefabs.at(_vehicles.size() % _trailerPrefabs.size());
        TractorVehicle* trailer = Instantiate<TractorVehicle>(prefab, GetNode());
        if (!trailer)
            throw ContentError("{}", Problem("_trailerPrefabs", "holds what is no vehicle"));
        trailer->PlaySpawnAnim();
        _vehicles.emplace_back(trailer);
    }
    for (size_t index = 0; index < _vehicles.size(); ++index)
        _vehicles[index]->Move(index == 0 ? tractor.GetPose() : trailers[index - 1], tractor.Driven());

    // The particles are switched only when the state changes, not afresh in each frame.
    if (std::exchange(_isDusty, isDriving) != isDriving)
        isDriving ? _dust->Play() : _dust->Stop();
    if (const bool isFast = isDriving && tractor.IsBoosted(); std::exchange(_isSparkling, isFast) != isFast)
        isFast ? _sparks->Play() : _sparks->Stop();
}

void TractorTrain::ShowWish(Vec2 wish, float deltaTime) {
    _arrow->SetActive(wish != Vec2(0));
    // The hidden arrow is turned straight ahead, so that the next wish swings it out from there.
    if (wish == Vec2(0))
        return _arrow->SetLocalEuler(Vec3(0));
    // The wish is a direction in the world, but the arrow turns within its parent, so it is
    // converted first. A wish at 150 degrees, behind the seat, shows as 90.
    const Vec3 seenFromSeat = glm::inverse(_arrow->Parent()->Rotation()) * OnGround(wish);
    const float aim = std::clamp(glm::degrees(std::atan2(seenFromSeat.x, seenFromSeat.z)), -90.0f, 90.0f);
    // At a speed of 10, a frame of 0.02 seconds covers a fifth of the way, from 0 to 10 degrees
    // for an aim of 50. The limit of 1 keeps a slow frame from overshooting.
    _arrow->SetLocalEuler({0, glm::mix(_arrow->LocalEuler().y, aim, std::min(1.0f, deltaTime * _arrowSpeed)), 0});
}

void TractorTrain::Jump(const TractorSettings& settings) {
    float delay = 0;
    for (TractorVehicle* vehicle : _vehicles) {
        vehicle->PlayJumpAnim(delay, settings.JumpHeight, settings.JumpDuration);
        // The hop runs down the train: with a delay of 0.1, the third trailer starts 0.3 seconds
        // after the tractor.
        delay += settings.JumpDelay;
    }
}

void TractorTrain::Kill(const TractorSettings& settings) {
    for (TractorVehicle* vehicle : _vehicles)
        vehicle->PlayDeathAnim(settings.ForceMod, settings.TorqueMod);
}

void TractorTrain::PlayReSpawnAnim() {
    for (TractorVehicle* vehicle : _vehicles)
        vehicle->PlayReSpawnAnim();
}

void TractorTrain::PlayScaleAnim(float scale, float seconds) {
    for (TractorVehicle* vehicle : _vehicles)
        vehicle->PlayScaleAnim(scale, seconds);
}

}  // namespace game::tractor
