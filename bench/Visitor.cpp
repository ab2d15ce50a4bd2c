#include "bench/Visitor.h"

#include <algorithm>

#include <SDL.h>

#include "bench/Bench.h"
#include "engine/scene/Scene.h"
#include "game/community/LeaderboardManager.h"
#include "game/community/leaderboards/UIWindowLeaderboard.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Store.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/economy/rewards/UIWindowLevelUp.h"
#include "game/economy/spending/UiPopupCurrencyPurchase.h"
#include "game/fair/spare/UIPopupFairReward.h"
#include "game/farm/SceneManager.h"
#include "game/farm/construction/UIWindowResourcesStageBuild.h"
#include "game/farm/land/UIWindowResourcesSpendExpansion.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/naming/UIWindowCityName.h"
#include "game/farm/skins/UIContextMenuSocialSkin.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/farm/views/components/SkinSelectableComponentView.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/WorkersManager.h"
#include "game/scripting/LuaExtension.h"
#include "game/settings/linking/UiWindowSelectSave.h"
#include "game/settings/notifications/UIWindowDialoguePlayer.h"
#include "game/store/bank/UIWindowPiggyBank.h"
#include "game/store/billing/OfferData.h"
#include "game/store/offers/OfferWindows.h"
#include "game/story/conversation/ConversationManager.h"
#include "tests/support/Templates.h"

namespace bench {
namespace {

using namespace game;

/// These leave the overlay, the farm or the language.
constexpr std::string_view LeftAlone[] = {"lose",         "Back",    "anguage",      "_buttonPrefab",
                                          "_buttonStart", "Video",   "_watchButton", "_connectButton",
                                          "Choose",       "English", "German",       "Russian"};

constexpr std::string_view Devkeys[] = {"Credits",     "Gallery",    "Connection",  "New version", "Question",
                                        "Warning",     "Bank error", "Notice",      "Large cost",  "Speed-up",
                                        "Queue place", "Gift box",   "Daily chest", "Reward"};

const std::vector<ItemPileState> Goods = {{"Coin", 500}, {"Planks", 2}};

const OfferData Offer = {.ProductId = "offer_199",
                         .OldOfferProductId = "offer_499",
                         .SalePercents = 60,
                         .Drops = Goods,
                         .Image = "offers/crate.webp",
                         .TitleLocalization = "Offers_crate_title",
                         .Description = "Offers_crate_text"};
const OfferData PiggyOffer = {.Type = OfferType::Piggybank, .ProductId = "piggy_small"};

template <class T>
Ref<T> Window() {
    return UIManager::instance->EnqueueWindow<T>();
}

template <class T>
Ref<T> Popup() {
    return UIManager::instance->ActivatePopup<T>();
}

/// What a finished farm would make the player wait for.
const std::pair<const char*, void (*)()> RareOnes[] = {
    {"offer", [] { Window<UIWindowOffers>()->SetContent(Offer); }},
    {"visitor", [] { LuaExtension::TryRun("showDirectorEventWindow()"); }},
    {"journal_complete", [] { LuaExtension::TryRun("showJournalComplete()"); }},
    {"rating", [] { LuaExtension::TryRun("rateus()"); }},
    {"storage_offer", [] { LuaExtension::TryRun("showInventoryUpgrade()"); }},
    {"town_name", [] { Window<UIWindowCityName>(); }},
    {"notifications", [] { Window<UIWindowDialoguePlayer>(); }},
    {"two_farms", [] { Window<UiWindowSelectSave>()->SetContent("", ""); }},
    {"level_up", [] { Window<UIWindowLevelUp>()->SetContent(RewardObject(Goods)); }},
    {"hero_level", [] { CharacterManager::instance->Characters().front()->OpenHeroLevelUpWindow(); }},
    {"trigger_offer",
     [] { Window<UIWindowTriggerOffers>()->SetContent(*DB::instance->GameData.GetTriggerOffers().begin()); }},
    {"piggy_bank", [] { Window<UIWindowPiggyBank>()->SetContent(PiggyOffer); }},
    {"contest_place",
     [] { Popup<UIWindowLeaderboardReward>()->SetContent(LeaderboardManager::instance->PlayerData, 2, 2); }},
    {"fair_token", [] { Popup<UIPopupFairReward>()->SetContent(DB::instance->GameData.GetItem("FairToken0"), 3); }},
    {"worker_leaves",
     [] {
         const auto buildings = SceneManager::instance->GetObjectsByType<BuildingObjectBase>();
         WorkersManager::instance->OpenWorkerRemovePopup(*buildings.front(), {});
     }},
    {"coins_missing", [] { Popup<UiPopupCurrencyPurchase>()->SetContent(Goods.front()); }},
    {"land", [] { Popup<UIWindowResourcesSpendExpansion>()->SetContent({.Cost = {Goods}, .Label = "Menu_expand"}); }},
    {"construction",
     [] {
         Popup<UIWindowResourcesStageBuild>()->SetContent({.Cost = Goods, .Time = 60, .Stage = 1, .TotalStages = 3});
     }},
    {"looks", [] { FindAnywhere<SkinSelectableComponentView>()->OpenSkinSelection(); }},
    {"town_looks",
     [] {
         const cfg::SceneObject& shop = DB::instance->GameData.GetSceneObject("PetsShop");
         UIManager::instance->ActivateContextMenu<UIContextMenuSocialSkin>()->SetContent(
             shop.CommunalData->CommunalOptions, {}, {});
     }},
};

/// They may go while the visitor looks at others.
template <class T>
std::vector<Ref<T>> Remembered(const std::vector<T*>& things) {
    return {things.begin(), things.end()};
}

void Press(const Ref<UIButton>& button) {
    button->OnPointerDown({});
    button->OnPointerUp({});
    if (button)
        button->OnPointerClick({});
}

void PressEscape() {
    for (const SDL_EventType type : {SDL_KEYDOWN, SDL_KEYUP}) {
        SDL_Event event{.key = {.type = type, .keysym = {.sym = SDLK_ESCAPE}}};
        SDL_PushEvent(&event);
    }
}

/// Whether a building has more to show than its name.
bool Opens(const SceneObjectBase& object) {
    return dynamic_cast<const BuildingObjectBase*>(&object) || dynamic_cast<const FarmHouse*>(&object) ||
           object.Data().CommunalData;
}

bool IsFarmBare() {
    return !UIManager::instance->GetTop() && !ConversationManager::instance->IsConversationActive() &&
           SceneManager::instance->CurrentGameMode() == GameMode::Game;
}

}  // namespace

void Visitor::Clear() {
    for (int attempt = 0; attempt < 10 && (attempt == 0 || !IsFarmBare()); ++attempt) {
        PressEscape();
        RunFrames(1);
        UIManager::instance->DeactivateAllTop(true);
        UIManager::instance->DeactivateTop(true);
        ConversationManager::instance->Stop();
        RunFrames(6);
    }
}

void Visitor::LookRound() {
    Clear();
    _longest.clear();
    for (const Ref<UIButton>& button : Remembered(UIManager::instance->HUD->GetNode()->GetAllBelow<UIButton>())) {
        if (button)
            Explore(button->GetNode()->Name(), [&] { button ? Press(button) : void(); });
    }
    std::set<std::string> visited;
    for (const Ref<SceneObjectBase>& object : Remembered(SceneManager::instance->SceneObjects())) {
        if (object && object->View() && Opens(*object) && visited.insert(object->Data().Id).second)
            Explore(object->Data().Id, [&] { object->View()->EnterUi(); });
    }
}

void Visitor::OpenEverything() {
    LookRound();
    for (const Devkey* key : Devkey::All()) {
        if (std::ranges::count(Devkeys, key->Name) > 0)
            Explore(std::string(key->Name), key->Action);
    }
    for (const auto& [name, open] : RareOnes)
        Explore(name, open);
    // These come before the farm does.
    _seen.insert({"UIPopupConsent", "UIPopupLoadingStopped"});
    // Most of the others need nothing to fill them.
    for (const std::string& name : tests::TemplatesIn("Popups")) {
        if (_seen.contains(name))
            continue;
        Do(name, [&] { UIManager::instance->ActivatePopup<UIPopupBase>(name, nullptr); });
        Clear();
    }

    std::string missing;
    for (const char* folder : {"Windows", "Popups", "ContextMenus"}) {
        for (const std::string& name : tests::TemplatesIn(folder))
            missing += _seen.contains(name) ? "" : " " + name;
    }
    if (!missing.empty())
        throw std::runtime_error("the visitor has not seen" + missing);
}

std::vector<Visitor::LongestFrame> Visitor::LongestFrames() const {
    std::vector<LongestFrame> frames;
    for (const auto& [name, frame] : _longest)
        frames.push_back(frame);
    std::ranges::sort(frames, std::greater(), &LongestFrame::Work);
    return frames;
}

void Visitor::Explore(const std::string& name, const std::function<void()>& open) {
    bool hasTried = true;
    while (std::exchange(hasTried, false)) {
        Do(name, open);
        while (UIButton* button = UntriedButton()) {
            Do(_last, [&] { Press(button); });
            hasTried = true;
        }
        Clear();
    }
}

void Visitor::Do(const std::string& name, const std::function<void()>& action) {
    _last = name;
    Measure(action);
    RunFrames(9);
}

void Visitor::RunFrames(int count) {
    while (count-- > 0)
        Measure([] {});
}

void Visitor::Measure(const std::function<void()>& action) {
    LongestFrame& longest = _longest[_last];
    longest.After = _last;
    const double before = ThreadMilliseconds();
    longest.Duration = std::max(longest.Duration, MedianMilliseconds(1, [&] {
                                    action();
                                    _application.Step(1.0f / 20);
                                    _application.Draw();
                                }));
    longest.Work = std::max(longest.Work, ThreadMilliseconds() - before);
    if (const UIOverlayBase* top = UIManager::instance->GetTop())
        _seen.insert(top->GetNode()->Name());
}

UIButton* Visitor::UntriedButton() {
    const UIOverlayBase* top = UIManager::instance->GetTop();
    for (UIButton* button : top ? top->GetNode()->GetAllBelow<UIButton>() : std::vector<UIButton*>()) {
        std::string name = button->GetNode()->Name();
        std::erase_if(name, [](unsigned char sign) { return std::isdigit(sign); });
        const auto isMeant = [&](std::string_view word) { return name.find(word) != std::string::npos; };
        if (!button->IsEnabled() || std::ranges::any_of(LeftAlone, isMeant))
            continue;
        name = top->GetNode()->Name() + "." + name;
        if (_tried.insert(name).second) {
            _last = name;
            return button;
        }
    }
    return nullptr;
}

}  // namespace bench
