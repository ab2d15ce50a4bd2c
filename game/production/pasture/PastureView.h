#pragma once

#include <vector>

#include "game/core/EventPayloads.h"
#include "game/production/ProductionResult.h"
#include "game/production/views/ProductionView.h"

namespace game {

class UIWindowPasture;

/// A pasture on the farm: its animals, and the worker who goes from the trough to each of them in turn. While a
/// pasture's window is open, a tap on an animal collects its product, or shows how long that will still take.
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
    /// The animals in the pasture's order. One for which the configuration has no place is not shown.
    const std::vector<Ref<FarmAnimalView>>& Animals() const { return _animals; }
    /// The first animal whose product is ready. Null for none.
    FarmAnimalView* GetAnimalToCollect() const;

    /// Whether the timer of one of its animals is open.
    bool ShowsTimer() const;

    /// Collects the animal's product and lets it fly to the storage. False if it stays; the player is told why, unless
    /// the product just isn't ready.
    bool TryCollectFromAnimal(FarmAnimalView& animal, bool byDrag);
    /// Makes the animals larger targets during a sweep.
    void UpdateCollectColliders(bool fromDrag);

private:
    static constexpr float TimeToIdle = 6;
    /// After so many seconds the round goes on, whether the worker reports back or not: commands may be dropped.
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
