#include "game/configuration/DB.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/spending/UIPopupSlotBuy.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/guidance/lessons/AbstractTutorialSequence.h"
#include "game/interface/UIManager.h"
#include "game/production/ProductionManager.h"
#include "game/production/factory/FarmMixQueueSlot.h"
#include "game/production/factory/UIWindowMix.h"
#include "game/production/models/FarmFactory.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

/// Gives a factory whose queue has just become full one more place, for free.
class TutorialSequenceDeviceSlot : public AbstractTutorialSequence {
    static Ref<UIWindowMix> FactoryWindow() { return UIManager::instance->GetTop<UIWindowMix>(); }
    static Ref<UIPopupSlotBuy> BuyPopup() { return UIManager::instance->GetOpenPopup<UIPopupSlotBuy>(); }

    void Initialize() override {
        UseSettings(DB::instance->GameData.TutorialSlotBuy());
        if (FactoryWindow())
            SetData("device", FactoryWindow()->Device()->Id());
        if (const std::optional<int> id = GetNumber("device"))
            _factory = dynamic_cast<FarmFactory*>(SceneManager::instance->GetObjectById(*id));
        if (TutorialManager::instance->IsSlotBought() || !_factory || !_factory->Slot().CanBuySlot())
            return CompleteTutorial();
        DefaultLocks();
        SpeedupManager::instance->AllFree = false;
    }

    void CreateSequence() override {
        LessonScript script = Part("Buy slot");
        if (!FactoryWindow())
            script.After(1, [this] { _factory->View()->EnterUi(); });
        script.When(FactoryWindow, [this] { KeepOpen(FactoryWindow()); })
            .After(1, [this] { MakePlaceFree(); })
            .Tap([] { return FactoryWindow()->GetSlot()->BuySlot(); }, 0, BuyPopup)
            .Do([this] { KeepOpen(BuyPopup()); })
            .Tap([] { return BuyPopup()->Accept(); }, {}, [] { return !BuyPopup(); })
            .Do([this] { CompleteTutorial(); });
    }

    void MakePlaceFree() {
        ProductionManager::instance->AllowFreeSlot(true);
        OnStop([production = ProductionManager::instance] {
            if (production)
                production->AllowFreeSlot(false);
        });
        FactoryWindow()->GetSlot()->UpdateBuySlot();
    }

    void CompleteTutorial() {
        SendEvent("Tutorial_ProdSlotPurchaseComplete", TutorialType::Extra);
        Finish();
    }

    Ref<FarmFactory> _factory;
};

LESSON(TutorialSequenceDeviceSlot)

}  // namespace game
