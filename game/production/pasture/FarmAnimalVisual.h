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
/// "eat", "sleep" and "ready". Between two bites it takes a few steps around its place.
class FarmAnimalVisual : public Component {
public:
    const std::string& CurrentSkin() const { return _currentSkin; }
    const std::string& CurrentLoop() const { return _currentLoop; }
    void SetSkin(std::string_view name);
    /// All that its kind can have, as "hen_01", "hen_02" and so on.
    std::vector<std::string> GetSkins() const;

    /// The loop that it is in goes on undisturbed.
    void PlayAnim(std::string_view loop);
    /// A hop on top of the loop. `onComplete` comes once, also where the next hop cuts it short.
    void PlayTap(std::function<void()> onComplete = {});

    void SetColliderEnable(bool value) { _collectCollider->SetOn(value); }
    void ScaleCollider(float scale) { _collectCollider->Radius = _colliderOriginalRadius * scale; }

private:
    void Created() override { _colliderOriginalRadius = _collectCollider->Radius; }
    void SetAnim(std::string_view clip);
    Routine Graze();
    RunningTween TurnTo(float yaw);

    Ref<SphereCollider> _collectCollider;
    /// Holds the skin, and plays the hop.
    Ref<ClipPlayer> _body;
    /// How far it strays from its place.
    float _roaming = 0;

    Ref<ClipPlayer> _skin;
    std::string _currentSkin, _currentLoop;
    float _colliderOriginalRadius = 0;
    RunningRoutine _grazing;
    RunningTween _steps;

    BOOST_DESCRIBE_CLASS(FarmAnimalVisual, (Component), (), (), (_collectCollider, _body, _roaming))
};

}  // namespace game
