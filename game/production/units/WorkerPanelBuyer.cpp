#include "game/production/units/WorkerPanelBuyer.h"

#include <algorithm>

#include "engine/ui/paint/Image.h"
#include "game/configuration/AssetPaths.h"
#include "game/core/EventAggregator.h"
#include "game/production/ProductionManager.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"

namespace game {
namespace {

class FieldBuyer : public WorkerPanelBuyer {
public:
    explicit FieldBuyer(FarmField& field) : _target(&field) {}

    bool CanBuy() const override { return _target && _target->LockedCellsCount() > 0; }
    void HandleClick() override { EventAggregator::instance->HandleCellBuyClick(_target); }
    void SetIcon(Image& icon) const override { icon.SetPicture(GetBuyIconPath()); }

private:
    void Listen(Object* owner) override {
        _target->OnCellUnlocked.Add(owner, [this](int) { HandlePurchase(); });
    }

    Ref<FarmField> _target;
};

class PastureBuyer : public WorkerPanelBuyer {
public:
    explicit PastureBuyer(FarmPasture& pasture) : _target(&pasture) {}

    bool CanBuy() const override { return _target && _target->CanBuyAnimal(); }
    bool CanUpgrade() const override { return _target && _target->CanUpgrade(); }
    bool NeedShowUpgradeHint() const override {
        constexpr int UpgradesToLearnIt = 3;
        return !CanBuy() && CanUpgrade() && ProductionManager::instance->GetPastureUpgrades() < UpgradesToLearnIt;
    }

    void HandleClick() override { EventAggregator::instance->HandleAnimalBuyClick(_target); }
    void SetIcon(Image& icon) const override { icon.SetPicture(_target->AnimalData().ShopIconPath()); }
    void SetUpgradeIcon(Image& icon) const override {
        const int next = std::min(_target->GetLastUpgradedAnimal() + 1, _target->AnimalCount() - 1);
        const cfg::AnimalSkinChange* skin = _target->GetSkinByAnimal(next);
        icon.SetPicture(skin ? GetIconPath(*skin)
                             : "Sprites/Items/Animal/skins/" + _target->AnimalData().DefaultSkin() + ".png");
    }

private:
    void Listen(Object* owner) override {
        _target->OnAnimalAdded.Add(owner, [this](int) { HandlePurchase(); });
        _target->OnAnimalUpgrade.Add(owner, [this] { HandlePurchase(); });
    }

    Ref<FarmPasture> _target;
};

}  // namespace

Own<WorkerPanelBuyer> WorkerPanelBuyer::For(ProductionObjectBase& building) {
    if (auto* field = dynamic_cast<FarmField*>(&building))
        return Make<FieldBuyer>(*field);
    if (auto* pasture = dynamic_cast<FarmPasture*>(&building))
        return Make<PastureBuyer>(*pasture);
    return nullptr;
}

void WorkerPanelBuyer::SetActive(bool isActive) {
    _listening.Reset();
    if (!isActive || !CheckShouldShow())
        return;
    _listening = Make<Object>();
    Listen(_listening.Get());
}

void WorkerPanelBuyer::HandlePurchase() {
    SetActive(true);
    OnConditionsChanged.Raise(CheckShouldShow());
}

}  // namespace game
