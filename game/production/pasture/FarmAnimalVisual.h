#pragma once

#include <string>
#include <vector>

#include "engine/input/Collider.h"
#include "engine/motion/Tween.h"
#include "engine/motion/clips/ClipPlayer.h"
#include "engine/time/Routine.h"
#include "game/Game.h"

namespace game {

/// The body of an animal, in one of the skins of "Prefabs/Items/Animal/skins". Each skin has the loops "idle", "walk",
/// "eat", "sleep" and "ready". While the animal eats, it takes a few steps around its place now and then.
class FarmAnimalVisual : public Component {
public:
    const std::string& CurrentSkin() const { return _currentSkin; }
    const std::string& CurrentLoop() const { return _currentLoop; }
    void SetSkin(std::string_view name);
    /// The names of all skins of this kind of animal: "hen_01", "hen_02" and so on.
    std::vector<std::string> GetSkins() const;

    /// Plays a loop. If it is the present one, that goes on undisturbed.
    void PlayAnim(std::string_view loop);
    /// Plays a hop on top of the loop. `onComplete` is called once, also if the next hop cuts this one short.
    void PlayTap(std::function<void()> onComplete = {});

    void SetColliderEnable(bool value) { _collectCollider->SetOn(value); }
    void ScaleCollider(float scale) { _collectCollider->Radius = _colliderOriginalRadius * scale; }

private:
    void Created() override { _colliderOriginalRadius = _collectCollider->Radius; }
    void SetAnim(std::string_view clip);
    Routine Graze();
    RunningTween TurnTo(float yaw);

    Ref<SphereCollider> _collectCollider;
    /// Carries the skin, and plays the hop.
    Ref<ClipPlayer> _body;
    /// How far the animal strays from its place.
    float _roaming = 0;

    Ref<ClipPlayer> _skin;
    std::string _currentSkin, _currentLoop;
    float _colliderOriginalRadius = 0;
    RunningRoutine _grazing;
    RunningTween _steps;

    BOOST_DESCRIBE_CLASS(FarmAnimalVisual, (Component), (), (), (_collectCollider, _body, _roaming))
};

}  // namespace game
