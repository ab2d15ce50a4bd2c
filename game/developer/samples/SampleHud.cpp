/*
 * Fills the heads-up display with sample figures. On creation, SampleHud shows what a player at
 * the first level starts with, read from the configuration, and connects the requests button to
 * OpenOrderBoard. A devkey later writes the figures of an advanced player over these. Both write
 * straight to the panels and leave the player's state alone.
 */
#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Levels.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/developer/samples/Samples.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"

namespace game::Samples {
namespace {

// Looks through the starting inventory for the configuration's own item object. An item that isn't
// listed gives 0; if it is listed twice, the last pile counts, so piles of 5 and 3 give 3.
int StartCount(const cfg::Item* item) {
    int count = 0;
    for (const cfg::ItemPile& pile : DB::StartSettings().Inventory) {
        if (pile.Item == item)
            count = pile.Count;
    }
    return count;
}

void ShowNewPlayer(const UIHUD& hud) {
    constexpr int FirstLevel = 1;
    const cfg::CurrencySettings& currencies = DB::CurrencySettings();
    // Sets the starting experience against the figure in the first level's record.
    hud.ExperienceCountPanel()->ShowLevel(FirstLevel, StartCount(currencies.ExperienceItem),
                                          DB::instance->GameData.GetLevelByLevelNum(FirstLevel).Experience);
    hud.CityRatingCountPanel()->ShowCount(StartCount(currencies.CityRatingItem));
    // The used space is shown as 0, whatever goods the starting inventory lists.
    hud.InventoryBar()->ShowSpace(0, StartCount(currencies.InventorySpaceItem));
    hud.CoinsCountPanel()->ShowCount(StartCount(currencies.SoftCurrencyItem));
    hud.BoostCountPanel()->ShowCount(StartCount(currencies.HardCurrencyItem));
}

void ShowSeasonedPlayer(const UIHUD& hud) {
    // These figures are fixed and follow no configuration: level 17 with 1280 of 2000 experience,
    // and further down a storage with 78 of 100 places used.
    hud.ExperienceCountPanel()->ShowLevel(17, 1280, 2000);
    hud.CityRatingCountPanel()->ShowCount(240);
    hud.InventoryBar()->ShowSpace(78, 100);
    hud.CoinsCountPanel()->ShowCount(12450);
    hud.BoostCountPanel()->ShowCount(86);
    hud.MinigameNotify()->Show(NotifyType::FairTickets, 2);
    hud.MailNotify()->Show(NotifyType::QuestIcon, 3);
    hud.JournalNotify()->Show(NotifyType::JournalNew);
    hud.RequestsNotify->Show(NotifyType::HUDRequests, 2);
    hud.ShopNotify->Show(NotifyType::ShopNew);
}

/// Stands on the heads-up display's node, in place of the player's inventory and order board.
class SampleHud : public Component {
    void Created() override {
        // The display is dereferenced at once, so this component needs a UIHUD on the same node.
        const UIHUD& hud = *GetNode()->Get<UIHUD>();
        ShowNewPlayer(hud);
        hud.ButtonRequests()->OnClick.Add(this, [] { OpenOrderBoard(); });
    }

    BOOST_DESCRIBE_CLASS(SampleHud, (Component), (), (), ())
};
COMPONENT(SampleHud)

const Devkey seasoned("Samples", "Full HUD", [] { ShowSeasonedPlayer(*UIManager::instance->HUD); });

}  // namespace
}  // namespace game::Samples
