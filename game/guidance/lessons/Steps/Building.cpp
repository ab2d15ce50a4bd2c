/*
 * Leads the player through buying a building in the shop, placing it on the farm and speeding up
 * its site. Each step gives `Lead` a function that works out the next move from the present state:
 * edit mode, an open shop, or neither. A player who closes the shop is thus sent back to its
 * button. Whether a step is done is read from the game mode and the farm's views, not from the
 * taps made.
 */
#include "game/guidance/lessons/Steps/Building.h"

#include "engine/scene/Scene.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/farm/SceneManager.h"
#include "game/farm/construction/ConstructionSpotView.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/land/plot/ExpansionView.h"
#include "game/farm/models/ConstructionSpot.h"
#include "game/farm/orbs/UIOrbSpeedupTimer.h"
#include "game/farm/shop/ShopManager.h"
#include "game/farm/shop/UIShopCategoryCard.h"
#include "game/farm/shop/UIShopItemCard.h"
#include "game/farm/shop/UIWindowShop2.h"
#include "game/guidance/lessons/Steps/Lead.h"
#include "game/hud/EditModePanel.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"

namespace game {

namespace {

/// The page's card, and on the page the building's, which is brought to the middle and held there.
UIButton* WayThroughShop(UIWindowShop2& shop, const std::string& building) {
    // While another page shows, the move is the card of the right page. The building's own card is
    // looked for only once the two pages match.
    const ShopPage page = ShopManager::GetPageToOpen(building);
    if (shop.CurrentPage() != page)
        return shop.GetPage(page);
    const auto card = std::ranges::find_if(
        shop.Cards(), [&](const auto& each) { return each->Content().PreviewSceneObject.Id == building; });
    // This has to come before the card is dereferenced below: the shop may not be ready yet, or
    // may hold no card for this id.
    if (!shop.IsReady() || card == shop.Cards().end())
        return nullptr;
    shop.SetScrollActive(false);
    shop.ScrollTo(**card, UIWindowShop2::CardAlign::Center);
    (*card)->SetHighlight(true);
    return (*card)->ButtonBuy;
}

/// The building in the player's hand, and all that calls it when tapped.
std::vector<Node*> FarmUnderBuilding() {
    const SceneManager& farm = *SceneManager::instance;
    std::vector<Node*> touchable{FindNode("Open Ground")};
    if (const SceneObjectView* building = farm.Edit().GetPreviewSceneObject())
        touchable.push_back(building->GetNode());
    // Everything standing on the farm counts, not just free ground, so that a tap on a neighbour
    // can call the building too.
    for (const SceneObjectView* view : farm.SceneObjectViews())
        touchable.push_back(view->GetNode());
    for (const ExpansionView* plot : FindAllAnywhere<ExpansionView>())
        touchable.push_back(plot->GetNode());
    return touchable;
}

}  // namespace

ConstructionSpotView* GetObjectViewInProgress(std::string_view building) {
    for (ConstructionSpotView* site : SceneManager::instance->GetObjectViewsByType<ConstructionSpotView>()) {
        // The id compared is that of the result which the spot's data leads to, so callers pass
        // the finished building's id, not the site's. `HasModel` is asked first, as `Spot()` is
        // read only after it.
        if (site->HasModel() && GetEndChildResult(site->Spot().Data()).Id == building)
            return site;
    }
    return nullptr;
}

void BuyAndPlace(LessonScript& script, std::string building, int shopBubble, int placeBubble) {
    BuyAndPlaceUntil(
        script, building, shopBubble, placeBubble, [=] { return GetObjectViewInProgress(building) != nullptr; }, false);
}

void BuyAndPlaceUntil(LessonScript& script, std::string building, int shopBubble, int placeBubble,
                      StepCondition isPlaced, bool mayMove) {
    const auto next = [=] {
        const UIManager& ui = *UIManager::instance;
        // Placing is checked before the shop. In any mode but `Game` the accept button is the
        // target, and nothing else is added unless `mayMove` is set.
        if (SceneManager::instance->CurrentGameMode() != GameMode::Game)
            return NextMove{.Target = ui.HUD->EditModePanel()->AcceptButton()->GetNode(),
                            .Bubble = placeBubble,
                            .Also = mayMove ? FarmUnderBuilding() : std::vector<Node*>()};
        if (auto* shop = ui.GetTop<UIWindowShop2>())
            return NextMove::Tap(WayThroughShop(*shop, building));
        return NextMove::Tap(ui.HUD->ButtonShop(), shopBubble);
    };
    // `isPlaced` alone isn't enough: the step also lasts until the game is back in its normal
    // mode.
    Lead(script, next, [=] { return SceneManager::instance->CurrentGameMode() == GameMode::Game && isPlaced(); });
}

void SpeedUpSite(LessonScript& script, std::string building, int bubble) {
    const auto next = [=] {
        // The site is dereferenced unchecked, so this may only run while the condition at the end
        // is false, which is just as long as a site exists.
        const ConstructionSpotView& site = *GetObjectViewInProgress(building);
        if (site.Spot().IsReady() || !site.OrbTransform())
            return NextMove{};
        UIOrbSpeedupTimer& orb = *site.OrbTransform()->Get<UIOrbSpeedupTimer>();
        // The button to point at may still be hidden, so the orb is made to show it first.
        if (!orb.ButtonConfirmSpeedup()->GetNode()->IsActiveInTree())
            orb.ShowSpeedup();
        return NextMove::Tap(orb.ButtonConfirmSpeedup(), bubble);
    };
    const auto makeRoomForOffer = [=, &lesson = script.Lesson] {
        // The camera aims beside the site, not at it: for a site at (10, 0, 4) it looks at (11.5,
        // 0, 5.5).
        constexpr float Lift = 1.5f;
        if (const ConstructionSpotView* site = GetObjectViewInProgress(building))
            lesson.LookAt(site->OffsetTransform()->Position() + Vec3(Lift, 0, Lift));
    };
    script.Do(makeRoomForOffer).Then(Lead, next, [=] { return !GetObjectViewInProgress(building); });
}

}  // namespace game
