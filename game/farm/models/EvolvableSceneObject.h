#pragma once

#include "engine/core/Event.h"
#include "game/farm/models/IBuilder.h"
#include "game/farm/models/SceneObjectBase.h"

namespace game {

struct EvolvableSceneObjectState;

/// An object that is built or upgraded over time: not started, building, ready, paid, and then its next stage.
/// One that asks no price for its start begins as soon as it stands.
class EvolvableSceneObject : public SceneObjectBase, public IBuilder {
public:
    Event<> OnConstructionBegan;

    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;
    EvolvableSceneObjectState& EvolvableState() const;

    int ObjectId() const override { return Id(); }
    bool IsStarted() const;
    bool IsReady() const override;
    /// Whether the price for finishing is paid.
    bool IsDone() const;
    /// Seconds until it is ready. Before the start, the whole building time.
    float TimeLeft() const;
    /// The next payment: the price for starting, then that for finishing.
    const std::vector<cfg::ItemPile>& CurrentCost() const;
    /// The seconds of building that the next payment sets off; 0 for the last.
    float TimeAfterPayment() const;
    /// Whether nothing more is to be built after this stage.
    bool IsFinal() const;

    /// Takes the price for starting, and starts the building time.
    ConstructionPayment TryStartConstruction();
    /// Takes gems for the time that is left, and ends it.
    ConstructionPayment TrySpeedUp();
    /// Takes the price for finishing. A stage that is paid waits for `FinishConstruction`, also after a restart.
    ConstructionPayment TryFinishConstruction();

    /// Starts the building time for nothing.
    void StartConstruction();
    /// Ends the building time for nothing.
    void HandleSpeedup();
    /// Turns into the next stage.
    virtual void FinishConstruction();
};

/// A building that is put up in paid stages.
class SocialConstructionBase : public EvolvableSceneObject {};

}  // namespace game
