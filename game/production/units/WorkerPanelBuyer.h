#pragma once

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "game/Game.h"

namespace engine {
class Image;
}

namespace game {

class ProductionObjectBase;

/// What the button on a building's worker panel sells: a field's next cell, or a pasture's next animal or upgrade.
class WorkerPanelBuyer : public Object {
public:
    /// What the building sells in this way. Null for a factory, which sells places in its own window.
    static Own<WorkerPanelBuyer> For(ProductionObjectBase& building);

    /// Raised when something was bought; tells whether the button is still needed.
    Event<bool> OnConditionsChanged;

    bool CheckShouldShow() const { return CanBuy() || CanUpgrade(); }
    virtual bool CanBuy() const = 0;
    virtual bool CanUpgrade() const { return false; }
    virtual bool NeedShowUpgradeHint() const { return false; }

    virtual void HandleClick() = 0;
    virtual void SetIcon(Image& icon) const = 0;
    virtual void SetUpgradeIcon(Image& /*icon*/) const {}
    /// Starts or stops listening for purchases. It also stops by itself when nothing is left to buy.
    void SetActive(bool isActive);

protected:
    virtual void Listen(Object* owner) = 0;
    void HandlePurchase();

private:
    Own<Object> _listening;
};

}  // namespace game
