#pragma once

#include <string>

#include "engine/core/LinkTo.h"
#include "engine/scene/Component.h"
#include "game/Game.h"
#include "game/core/EventPayloads.h"
#include "game/interface/ClickControl.h"

namespace cfg {
struct Sfx;
}

namespace game {

class BeesVisual;
class FarmAnimalVisual;
class UIOrbAnimal;
class UIOrbZoomInTimer;
struct AnimalSaveState;

/// One animal of a pasture. It shows what the pasture says of it: it eats while it is fed, sleeps while nobody works
/// there, and has its product beside it when that is ready. Its template is "Prefabs/Items/Animal/<id>".
class FarmAnimalView : public Component, public GiftHolder {
public:
    /// Where the worker stands to feed the animal.
    OptionalRef<Node> FeedTarget;
    /// The small bees that work for a big one while it is fed.
    OptionalRef<BeesVisual> InProgressEffect;
    /// The name of the sound that the animal makes.
    LinkTo<cfg::Sfx> Sound;
    /// Whether the animal takes taps, which it does while a pasture's window is open.
    bool Interactable = false;

    void Initialize(FarmPasture& pasture, int index, std::string_view skin);

    FarmPasture& Pasture() const;
    AnimalSaveState& State() const;
    int Index() const { return _index; }
    /// The orb with the animal's product. It can also show the time left, with a button that skips the wait.
    UIOrbAnimal* MainOrb() const { return _mainOrb; }
    FarmAnimalVisual& Visual() const { return *_visual; }
    bool CanCollect() const;
    bool HasGift() const override { return CanCollect(); }

    void UpdateStatus();
    void HandleWindowOpenChange(bool isOpened);
    /// Lets the animal drop from the sky, as a new one does.
    void ShowSpawnAnim();
    /// Lets the animal hop and call, unless it still does so from the tap before.
    void HandleAnimalTapped();
    /// Shows how the animal is thrown some food.
    void PlayFed();
    void ApplyUpgrade(std::string skin);
    /// For the developer key: gives the animal the next skin of its kind, until the farm is loaded again.
    void DebugClick();
    /// Makes the animal a larger target, for sweeps while the camera is far away.
    void ScaleCollider(float scale);

    // Nothing calls this at present.

    UIOrbZoomInTimer* ZoomInOrb() const { return _zoomInOrb; }

private:
    void Destroyed() override;
    void CreateOrbs();
    void UpdateOrbsVisibility();
    void SetOutOfReach(bool isOutOfReach);
    std::string_view LoopForStatus() const;

    Vec3 _orbWorldOffset{0}, _timerOrbWorldOffset{0};
    Ref<FarmAnimalVisual> _visual;

    Ref<FarmPasture> _pasture;
    Ref<UIOrbAnimal> _mainOrb;
    Ref<UIOrbZoomInTimer> _zoomInOrb;
    int _index = 0;
    bool _cachedWindowOpened = false;
    bool _isOutOfReach = false;  // while it lands or changes its coat
    bool _showingTapFeedBack = false;

    BOOST_DESCRIBE_CLASS(FarmAnimalView, (Component), (FeedTarget, InProgressEffect, Sound), (),
                         (_orbWorldOffset, _timerOrbWorldOffset, _visual))
};

}  // namespace game
