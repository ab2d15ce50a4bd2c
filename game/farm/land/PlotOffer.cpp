/*
 * Fills and opens the popup for a plot tapped on the map. One window serves both the sale and the
 * refusal: the lock picks title, description and picture, and decides whether a requirement is
 * passed along. What happens next runs later in two callbacks, one for a confirmed purchase and
 * one for a window closed by hand.
 */
#include "game/farm/land/PlotOffer.h"

#include "game/configuration/ScenesRegistry.h"
#include "game/core/EventAggregator.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/land/UIWindowResourcesSpendExpansion.h"
#include "game/farm/scene/ObjectCounts.h"
#include "game/farm/scene/ZonesManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"

namespace game {
namespace {

std::string TitleOfOffer(const SceneExpansionData& plot, bool isLocked) {
    if (isLocked)
        return "Menu_expand_locked";
    return ZonesManager::instance->GetZoneNameByPoint(plot.Area.Position()) == "Farm" ? "Menu_expand_farm_title"
                                                                                      : "Menu_expand_town_title";
}

std::string PictureOfOffer(const SceneExpansionData& plot, bool isLocked) {
    // A picture set for this plot wins, and an empty name falls back to the shared one for its
    // state.
    if (std::string own = isLocked ? plot.LockedBack() : plot.UnlockedBack(); !own.empty())
        return own;
    return isLocked ? "Sprites/Expansions/locked_territory_farm" : "Sprites/Expansions/locked_territory_open";
}

}  // namespace

void ShowPlotOffer(const Expansion& plot, PlotLock lock) {
    // A second tap while the window is up changes nothing, so the offer on show keeps its plot.
    if (UIManager::instance->IsTopPopup<UIWindowResourcesSpendExpansion>())
        return;
    const Ref window = UIManager::instance->ActivatePopup<UIWindowResourcesSpendExpansion>();
    if (!window)
        return;

    const SceneExpansionData& data = plot.Data();
    // The callback runs after this function has returned, so it keeps its own copy of the id. The
    // window stays open when the plot isn't unlocked.
    const auto buy = [window, id = plot.Id()] {
        if (ExpansionsManager::instance->UnlockExpansion(id, false) != UnlockResult::Unlocked)
            return UIHelper::ShowNotEnoughResourcesUI();
        window->CloseSpend();
    };
    // A purchase given up is reported only if enough houses are complete and the price check
    // fails. With a count of 3, closing at 2 houses reports nothing.
    const auto giveUp = [houses = data.CommunalCount()] {
        if (ObjectCounts::GetCompletedHousesCount() >= houses && !ExpansionsManager::instance->CheckPrice())
            EventAggregator::instance->HandlePurchaseGivenUp(PrevWindow::ExpansionBuy);
    };
    const ExpansionsManager* land = ExpansionsManager::instance;
    const bool isLocked = lock != PlotLock::None;
    window->SetContent({.Cost = {ItemPileState::Create(land->GetCost()), ItemPileState::Create(land->GetRequirement())},
                        .OnYesClick = {land, buy},
                        .OnManuallyClose = {land, giveUp},
                        .Label = TitleOfOffer(data, isLocked),
                        .ButtonLocale = "Menu_expand",
                        .Description = isLocked ? "Menu_expand_locked_reason" : "",
                        .BigText = true,
                        .WindowName = "UnlockExpansion"});
    // For `Prerequisites` the requirement stays empty, so the window shows its general reason
    // instead of a caption.
    window->SetExpansionContent(isLocked, lock == PlotLock::Requirement ? data.Requirement() : "");
    window->SetBack(PictureOfOffer(data, isLocked));
}

}  // namespace game
