/*
 * Guides the player through buying a building, finishing and paying for its first stage, and
 * reading about the rating. Initialize compares the farm with the parts and marks those as
 * completed that have nothing left to do, so the lesson can start in the shop, at the site or at
 * the hints. `Site` drives the steps: it turns from null to a view when the site is placed, and
 * back to null when the stage is paid for.
 */
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Shop.h"
#include "game/core/EventAggregator.h"
#include "game/economy/counters/CountPanels.h"
#include "game/farm/SceneManager.h"
#include "game/farm/construction/ConstructionOrbs.h"
#include "game/farm/construction/SocialConstructionView.h"
#include "game/farm/construction/UIWindowResourcesStageBuild.h"
#include "game/farm/hints/BuildingHints.h"
#include "game/farm/models/EvolvableSceneObject.h"
#include "game/farm/shop/ShopManager.h"
#include "game/farm/shop/ShopOffer.h"
#include "game/guidance/lessons/Steps/Building.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/guidance/lessons/people/HeroSteps.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"

namespace game {

/// The first building of the town that goes up in stages, and the rating that it will bring. As a rule it begins when
/// the player opens the site's window; started by name, it begins in the shop.
class TutorialSequenceQuestBuildSocial : public AbstractTutorialSequence {
    // Starting from -1 makes OnMaterials 0 and OnRating 1.
    enum Bubble { NoBubble = -1, OnMaterials, OnRating };
    static constexpr std::string_view SoId = "Barbershop", SOProgressId = "Construction_Barbershop_1";
    static constexpr float SecondsOfNextStage = 1.5f;

    void Initialize() override {
        UseSettings(DB::instance->GameData.SocialBuildTutorialSettings());
        const bool isBought = !SceneManager::instance->GetEvolvableObjectViewsByDataId(SoId).empty();
        // With the building there and no first-stage site left, nothing remains to be taught,
        // except after a reload, when the hints may still be due.
        if (isBought && !Site() && !IsAfterReload())
            return Finish();
        // The price is supplied before the shop is needed; if the building isn't on sale, the
        // lesson waits for another time.
        if (!isBought && !TryMakeAffordable())
            return Postpone();
        if (!IsAfterReload())
            SendEvent("Tutorial_BarbershopStart", TutorialType::Extra);
        if (isBought)
            CompleteSequencePart("Build");
        // A building whose first stage is paid for skips two parts and goes on with the hints. One
        // with its site still there skips only the purchase.
        if (isBought && !Site())
            CompleteSequencePart("SpendMaterials");
        DefaultLocks();
        // The player may look for a better place, anywhere on the farm.
        EventAggregator::instance->OnGameModeChanged.Add(this, [this](GameMode mode) {
            if (mode == GameMode::BuildFromShop)
                FarmCamera::DecreaseLock(this);
        });
    }

    void CreateSequence() override {
        // No site means paid only because the part that uses this begins after `Site` has returned
        // one.
        const auto isPaid = [] { return !Site(); };
        // Being paid already also passes, so the step doesn't wait for a window that will not open
        // again.
        const auto asksToPay = [isPaid] { return isPaid() || Window(); };
        Part("Build").Then(BuyAndPlaceUntil, std::string(SoId), NoBubble, NoBubble, Site, true);
        Part("SpendMaterials")
            .Do([this] {
                // Placing the building may have loosened the camera's lock, and a start at this
                // part has had no purchase before it, so locks and materials are both seen to
                // here.
                DefaultLocks();
                GiveWhatIsMissing(Site()->Evolvable().CurrentCost());
            })
            .LookAt([] { return Site()->OffsetTransform(); })
            .Do([] {
                // Speeding up makes sense only while the stage is being built. If it is ready, the
                // next step's condition already holds and the player goes straight to the ready
                // button.
                if (!Site()->Evolvable().IsReady())
                    Site()->ConstructionOrb()->ShowSpeedup();
            })
            .Tap([] { return Site()->ConstructionOrb()->ButtonConfirmSpeedup(); }, {},
                 [] { return Site()->Evolvable().IsReady(); })
            .Tap([] { return Site()->ConstructionOrb()->ButtonReady(); }, {}, asksToPay)
            .Do([this] { KeepOpen(Window()); })
            .Tap([] { return Window()->AcceptButton(); }, OnMaterials, isPaid);
        // The pause of a second and a half lets the paid stage give way to the next before the
        // rating is explained.
        Part("Hints")
            .After(SecondsOfNextStage)
            .Explain([] { return UIManager::instance->HUD->CityRatingCountPanel(); }, OnRating)
            .Do([this] {
                UiUnlocks();
                UIManager::instance->ActivatePopup<UIWindowBuildRatingHint>();
            })
            .Until([] { return !HasActiveOverlay(); })
            .Talk(0);
        Part("Finish").Do([] { SendEvent("Tutorial_BarbershopComplete", TutorialType::Extra); });
    }

    /// False while the shop doesn't sell it.
    static bool TryMakeAffordable() {
        // Goes through the goods until one shows this building and is available now. An entry that
        // matches but isn't available is passed over, as a later one may be.
        for (const cfg::ShopItem& good : DB::instance->GameData.GetShopItems()) {
            if (good.PreviewSceneObject.Id != SoId || !ShopOffer(good).IsAvailable())
                continue;
            // A good without a price needs no gift, and still counts as affordable.
            if (const cfg::ItemPile* price = ShopManager::GetCurrentPrice(good))
                TreatTo(std::vector{*price});
            return true;
        }
        return false;
    }

    /// Of the first stage, until that is paid for.
    static SocialConstructionView* Site() {
        // Null has two meanings, not yet placed and already paid for. Callers tell them apart by
        // the part they are in, or by asking whether the building was bought.
        auto* site = dynamic_cast<SocialConstructionView*>(SceneManager::instance->GetObjectViewByDataId(SOProgressId));
        return site && !site->Evolvable().IsDone() ? site : nullptr;
    }
    static Ref<UIWindowResourcesStageBuild> Window() {
        return UIManager::instance->GetOpenPopup<UIWindowResourcesStageBuild>();
    }
};
LESSON(TutorialSequenceQuestBuildSocial)

}  // namespace game
