#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/Game.h"
#include "game/core/EventPayloads.h"

namespace game {

class BeesVisual;
class FarmAnimalVisual;
class UIOrbAnimal;
class UIOrbZoomInTimer;
struct AnimalSaveState;

/// One animal of a pasture. It shows what the pasture says of it: it eats while it is fed, sleeps without a worker, and
/// has its product beside it when it is ready. Its template is "Prefabs/Items/Animal/<id>".
class FarmAnimalView : public Component {
public:
    /// Where the worker stands to feed it.
    OptionalRef<Node> FeedTarget;
    /// Those who work for it while it is fed.
    OptionalRef<BeesVisual> InProgressEffect;
    /// Its voice.
    std::string Sound;
    /// It takes taps while a pasture's window is open.
    bool Interactable = false;

    void Initialize(FarmPasture& pasture, int index, std::string_view skin);

    FarmPasture& Pasture() const;
    AnimalSaveState& State() const;
    int Index() const { return _index; }
    /// With its product, and on request its time and the button that skips that.
    UIOrbAnimal* MainOrb() const { return _mainOrb; }
    UIOrbZoomInTimer* ZoomInOrb() const { return _zoomInOrb; }
    FarmAnimalVisual& Visual() const { return *_visual; }
    bool CanCollect() const;

    void UpdateStatus();
    void HandleWindowOpenChange(bool isOpened);
    /// It drops from the sky, as a new one does.
    void ShowSpawnAnim();
    /// It hops and calls, unless it still does from the tap before.
    void HandleAnimalTapped();
    /// It is thrown some food.
    void PlayFed();
    void ApplyUpgrade(std::string skin);
    /// The developer key: the coat after this one, round and round, until the farm is loaded again.
    void DebugClick();
    /// From afar a sweep needs a larger target.
    void ScaleCollider(float scale);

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
