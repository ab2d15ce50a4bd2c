#pragma once

#include <vector>

#include "game/core/EventPayloads.h"
#include "game/production/ProductionResult.h"
#include "game/production/views/ProductionView.h"

namespace game {

class UIWindowPasture;

/// A pasture on the farm: its animals, and the worker who goes from the trough to each of them in turn. While a
/// pasture's window is open, a tap on an animal collects its product, or shows how long that still takes.
class PastureView : public ProductionView {
public:
    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void PostInitialize() override;
    void EnterUi() override;
    void ExitUi() override;
    void SendWorkers() override;
    void HandleWindowOpen(bool fromThisView) override;
    void HandleWindowClose(bool fromThisView) override;
    bool CanBySlot() const override;

    FarmPasture& Pasture() const;
    /// In the pasture's order. An animal for which there is no place is not shown.
    const std::vector<Ref<FarmAnimalView>>& Animals() const { return _animals; }
    /// The first that is ready, or none.
    FarmAnimalView* GetAnimalToCollect() const;

    /// Whether the timer of one of its animals is open.
    bool ShowsTimer() const;

    /// Says why not, unless the animal just isn't ready.
    bool TryCollectFromAnimal(FarmAnimalView& animal, bool byDrag);
    /// For a sweep, the animals become larger targets.
    void UpdateCollectColliders(bool fromDrag);

private:
    static constexpr float TimeToIdle = 6;
    /// A worker whose commands were dropped never reports back: after so many seconds the round goes on.
    static constexpr float LongestFeeding = 15;

    FarmAnimalView* SpawnAnimal(int index);
    FarmAnimalView* ViewOfAnimal(int index) const;
    bool IsOwn(const FarmAnimalView* animal) const;
    UIWindowPasture* Window() const;
    void SetWindowOpened(bool isOpened);

    void HandleAnimalAdded(int index);
    void HandleAnimalUpgrade();
    void HandleAnimalClick(FarmAnimalView* animal);
    void HandleAnimalSpeedUpClick(FarmAnimalView* animal);
    void HandleAnimalBuyClick(FarmPasture* pasture);
    bool ShowCollected(FarmAnimalView& animal, const Collected& collected);
    void TryShowTimerOrb(FarmAnimalView* animal);
    void HideAnimalTimers();

    void HandleWorkerChanged();
    void LookAfterWorker(float deltaTime);
    void FakeFedAnimal();
    FarmAnimalView* NextToFeed();

    std::vector<Ref<FarmAnimalView>> _animals;
    Ref<Node> _animalPoints, _feeder;
    bool _windowOpened = false;

    Own<Object> _feeding;  // while the worker is on the way to an animal
    size_t _lastFed = 0;
    float _idleTime = 0;

    BOOST_DESCRIBE_CLASS(PastureView, (ProductionView), (), (), ())
};

}  // namespace game
