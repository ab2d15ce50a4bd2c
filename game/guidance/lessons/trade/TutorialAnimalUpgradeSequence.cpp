#include "game/configuration/DB.h"
#include "game/farm/SceneManager.h"
#include "game/guidance/lessons/AbstractTutorialSequence.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/guidance/lessons/Steps/Lead.h"
#include "game/interface/UIManager.h"
#include "game/production/ProductionManager.h"
#include "game/production/models/FarmPasture.h"
#include "game/production/pasture/PastureView.h"
#include "game/production/pasture/UIWindowPasture.h"
#include "game/production/pasture/UIWindowPastureUpgrade.h"
#include "game/production/units/UIOrbWorkerPanel.h"

namespace game {

/// Upgrades a first animal. Only a full pasture offers that, so the lesson waits until the farm has one.
class TutorialAnimalUpgradeSequence : public AbstractTutorialSequence {
    enum Bubble { Pen, Button, Confirm };

    static bool HasUpgraded() { return ProductionManager::instance->GetPastureUpgrades() > 0; }
    static bool IsInPen() { return UIManager::instance->IsTopWindow<UIWindowPasture>(); }
    static Ref<UIWindowPastureUpgrade> UpgradePopup() {
        return UIManager::instance->GetOpenPopup<UIWindowPastureUpgrade>();
    }

    /// A cowshed, if one will do.
    static PastureView* FindFullPasture() {
        const SceneManager& farm = *SceneManager::instance;
        for (const auto& views :
             {farm.GetObjectViewsByDataId<PastureView>("Cowshed"), farm.GetObjectViewsByType<PastureView>()}) {
            for (PastureView* view : views) {
                if (view->Pasture().GetCurrentUpgradePrice())
                    return view;
            }
        }
        return nullptr;
    }

    void Initialize() override {
        UseSettings(DB::instance->GameData.AnimalUpgradeSequence());
        _pasture = FindFullPasture();
        if (!_pasture && !HasUpgraded())
            return Postpone();
        if (!IsAfterReload())
            Report();
        if (HasUpgraded() && !IsPartCompleted("Upgrade"))
            return CompleteTutorial();
        DefaultLocks();
    }

    void CreateSequence() override {
        const auto pen = [this] { return _pasture; };
        const auto petShop = [this]() -> LessonTarget {
            const SceneObjectView* shop = SceneManager::instance->GetObjectViewByDataId("PetsShop");
            return (shop ? shop : _pasture.Get())->OffsetTransform();
        };
        LevelUpPart();
        Part("ShowPetshop")
            .Do([this] { HasUpgraded() ? CompleteTutorial() : UIManager::instance->DeactivateAllTop(true); })
            .LookAt(petShop)
            .Talk(0);
        Part("OpenCowshed").LookAt([this] { return _pasture->OffsetTransform(); }).Tap(pen, Pen, IsInPen);

        LessonScript upgrade = Part("Upgrade");
        if (IsPartCompleted("OpenCowshed"))
            upgrade.LookAt([this] { return _pasture->OffsetTransform(); }).After(1, [this] { _pasture->EnterUi(); });
        upgrade.Do([this] { GiveWhatIsMissing(std::vector{*_pasture->Pasture().GetCurrentUpgradePrice()}); })
            .Then(
                Lead, [this] { return NextTap(); }, HasUpgraded);

        // The player watches the coat change.
        Part("Complete").After(2).Talk(1).Do([this] { CompleteTutorial(); });
    }

    NextMove NextTap() const {
        if (const UIWindowPastureUpgrade* offer = UpgradePopup())
            return NextMove::Tap(offer->YesButton(), Confirm);
        if (!IsInPen())
            return NextMove::Tap(_pasture, Pen);
        const UIOrbWorkerPanel* panel = _pasture->WorkerPanelOrb();
        return NextMove::Tap(panel ? panel->AnimalBuyButton.Get() : nullptr, Button);
    }

    static void Report() { SendEvent("Tutorial_AnimalUpgrade", TutorialType::Extra); }

    void CompleteTutorial() {
        Report();
        Finish();
    }

    Ref<PastureView> _pasture;
};

LESSON(TutorialAnimalUpgradeSequence)

}  // namespace game
