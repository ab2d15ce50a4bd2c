// Shows the rewards and announcements that a player would have to earn.

#include "game/developer/devkeys/Devkey.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/economy/rewards/RewardPopups.h"
#include "game/economy/rewards/UIWindowReward.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/flights/UIComboText.h"
#include "game/people/heroes/NewHeroPanel.h"

namespace game {
namespace {

UIManager& Windows() {
    return *UIManager::instance;
}

// The gift is handed to the reward manager before it is returned for display, so each press of a
// key that uses it adds another 500 Coin, 5 Boost and 2 Planks.
RewardObject GrantedGift() {
    RewardObject gift(std::vector<ItemPileState>{{"Coin", 500}, {"Boost", 5}, {"Planks", 2}});
    RewardManager::instance->AddReward(gift, CurrencySource::Unidentified, "");
    return gift;
}

// The panel is looked up once, so the delayed call hides the same panel that was shown, 6 seconds
// later.
void AnnounceHero() {
    NewHeroPanel* panel = NewHeroPanel::Instance;
    panel->ShowNewHero("Scarlett", 2);
    DelayedCall(panel, 6, [panel] { panel->HideNewHero(); });
}

// The order here is not the order in the window, which sorts by name: Chapter card comes before
// Daily chest. Gifts are made inside the lambdas, thus on a press and not at program start.
const Devkey hudKeys[] = {
    {"Display", "Gift box", [] { UILootBoxReward::Unpack(GrantedGift()); }},
    {"Display", "Daily chest", [] { Windows().ActivatePopup<UIPopupDailyReward>()->SetContent(GrantedGift()); }},
    {"Display", "Reward", [] { Windows().EnqueueWindow<UIWindowReward>()->SetContent(GrantedGift()); }},
    {"Display", "Present journal", [] { Windows().HUD->PresentJournal(); }},
    {"Display", "New hero", AnnounceHero},
    {"Display", "Chapter card", [] { Windows().ShowCredits("A new home", "Chapter 1"); }},
    {"Display", "Floating text", [] { UIComboText::Show(Windows().OverlayRoot, "x3"); }},
};

}  // namespace
}  // namespace game
