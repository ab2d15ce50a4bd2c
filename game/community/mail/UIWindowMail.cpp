/*
 * Runs the mailbox window. It copies the letters of `MailManager` into entries, gives them to the
 * page of the current tab, and passes the player's actions back by id and cache type. News of a
 * change only marks the window as stale; a later frame rebuilds the page when that disturbs
 * nobody. `Fill` is the one place where pages get their content, and it relies on `_currentTab`
 * being set first.
 */
#include "game/community/mail/UIWindowMail.h"

#include "engine/scene/ComponentClass.h"
#include "game/community/MailManager.h"
#include "game/community/UICountedTab.h"
#include "game/community/mail/MailViews.h"
#include "game/community/mail/UIPopupNewsMessage.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/economy/rewards/RewardPopups.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/shop/ShopManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/people/hiring/WorkerHire.h"
#include "game/people/workers/FarmWorker.h"

namespace game {
namespace {

using MailEntries = std::vector<Own<MailItem>>;

// Fills what all kinds of entries share. The returned reference outlives later additions, because
// the vector holds owners and the entries themselves do not move when it grows.
template <class Item>
Item& AddEntry(MailEntries& entries, const BaseMailMessage& letter) {
    MailItem& entry = *entries.emplace_back(Make<Item>());
    entry.Id = letter.Id;
    entry.CacheType = letter.CacheType;
    entry.StartDate = letter.Date;
    entry.Seen = letter.Seen;
    return static_cast<Item&>(entry);
}

/// The letter's own words, or else those of the key.
std::string Wording(const Localization& own, std::string_view key) {
    // If the letter has no words and the key is empty too, the result is empty. Gifts use this for
    // their description, which the row then hides.
    const std::string& text = LocalizationEngine::GetLocalizedTerm(own);
    return text.empty() && !key.empty() ? LocalizationEngine::GetTerm(key) : text;
}

// Collects gifts, buildings and workers in one list. The order here matters only between equal
// dates, since the page sorts by date.
MailEntries RewardEntries() {
    const MailManager& mail = *MailManager::instance;
    const auto& documents = DB::instance->GameData;
    MailEntries entries;
    for (const MailReward* gift : mail.GetRewards()) {
        auto& entry = AddEntry<MailRewardItem>(entries, *gift);
        entry.Title = Wording(gift->Texts.Title, "Mail_gift");
        entry.Description = Wording(gift->Texts.Description, "");
        // The gift's own icon comes first, then that of its first item. With neither, the path
        // stays empty and the row has no picture.
        const cfg::Item* first = gift->Items.empty() ? nullptr : documents.FindItem(gift->Items.begin()->first);
        entry.Icon = gift->Icon.empty() && first ? GetIconPath(*first) : gift->Icon;
    }
    for (const StoredSceneObject* stored : mail.GetSORewards()) {
        // An object that the configuration doesn't know is left out, as there would be no name or
        // icon to show.
        const cfg::SceneObject* site = documents.FindSceneObject(stored->SoId);
        if (!site)
            continue;
        // Name, description and icon come from this result and not from the stored object itself.
        const cfg::SceneObject& building = GetEndChildResult(*site);
        const RewardMessageTexts texts = stored->Text.value_or(RewardMessageTexts());
        auto& entry = AddEntry<MailRewardItem>(entries, *stored);
        entry.RewardType = MailRewardItem::Types::SceneObject;
        entry.Title = Wording(texts.Title, building.Name);
        entry.Description = Wording(texts.Description, building.Description);
        entry.Icon = GetIconPath(building);
    }
    for (const StoredWorker* stored : mail.GetWorkers()) {
        if (!stored->Worker)
            continue;
        auto& entry = AddEntry<MailRewardItem>(entries, *stored);
        entry.RewardType = MailRewardItem::Types::Worker;
        // Without words of its own, the letter uses the worker's `GeneratedName` as the key of its
        // title.
        entry.Title = Wording(stored->Text.value_or(RewardMessageTexts()).Title, stored->Worker->GeneratedName);
        if (const cfg::Worker* look = stored->Worker->Worker())
            entry.Icon = GetPortraitPath(*look);
    }
    return entries;
}

MailEntries NewsEntries() {
    MailEntries entries;
    for (const MailMessage* letter : MailManager::instance->GetMessages()) {
        auto& entry = AddEntry<MailNewsItem>(entries, *letter);
        entry.Texts = letter->Texts.value_or(NewsMessageTexts());
        entry.ServerPicture = letter->ServerPicture;
        entry.LocalPicture = letter->LocalPicture;
        entry.Link = letter->Link;
        entry.EndDate = letter->EndDate;
        // A letter offers its gift only while it has items and they have not been received.
        entry.HasRewardToTake = !letter->Items.empty() && !letter->RewardReceived;
        entry.HasRead = letter->HasRead;
    }
    return entries;
}

// Tells the player why a building could not be placed. `Build` deals with `Started` before it
// comes here.
void ShowRefusal(ActivateResult reason) {
    switch (reason) {
        case ActivateResult::LimitReached: return UIHelper::Refuse("Menu_max_buildings");
        case ActivateResult::RequirementNotMet: return UIHelper::Refuse("insufficient_city_level");
        case ActivateResult::NeedsCommunalPlaces: return ShopManager::ShowCommunalHint();
        case ActivateResult::Started:
        case ActivateResult::TooExpensive: return;  // a gift has no price
    }
}

}  // namespace

COMPONENT(UIWindowMail);

void UIWindowMail::Initialize() {
    UIWindowBase::Initialize();
    // The ids of the tabs are cast straight to `Tabs`, so they must follow the enum: 1 for
    // rewards, 2 for news.
    for (UICountedTab* tab : _tabs)
        tab->OnTabSwitch.Add(this, [this](int id, UITabButton*) { OpenTab(Tabs(id)); });
    _takeAllButton->OnClick.Add(this, [this] { ShowTaken(MailManager::instance->TakeAllReward()); });
}

void UIWindowMail::Opened() {
    // Only sets a flag, so several letters arriving in one frame cost a single refill.
    EventAggregator::instance->OnMailMessageReceived.Add(WhileOpen(), [this] { _isStale = true; });
    // Without this reset, reopening on the tab shown last would make `OpenTab` return early and
    // leave the old content.
    _currentTab = Tabs::None;
    OpenTab(Tabs::Reward, true);
}

// The flag stays set until the conditions hold, so a refill is put off but not lost.
void UIWindowMail::FrameUpdate(float /*deltaTime*/) {
    // What is being read over the window belongs to its row, and a list on the move would leap.
    if (_isStale && UIManager::instance->GetTop() == this && !Page().IsMoving())
        Fill(true);
}

UIMailView& UIWindowMail::Page() const {
    return _currentTab == Tabs::News ? *_newsView : *_rewardsView;
}

void UIWindowMail::OpenTab(Tabs tab, bool onActivation) {
    if (tab == _currentTab || tab == Tabs::None)
        return;
    const bool isNews = tab == Tabs::News;
    // Asks for the entries that would really be shown, since some stored objects and workers are
    // skipped. The second call omits `onActivation`, so the news open even if they are empty too.
    if (!isNews && onActivation && RewardEntries().empty())
        return OpenTab(Tabs::News);

    // Must come before `Fill`, which picks both the page and its entries by the current tab.
    _currentTab = tab;
    for (UICountedTab* control : _tabs)
        control->ToggleSelected(Tabs(control->Tab) == tab);
    (isNews ? _rewardsView : _newsView)->Deactivate();
    Fill();
    EventAggregator::instance->HandleWindowPageOpen(this, isNews ? "News" : "Reward");
}

void UIWindowMail::Fill(bool keepsPlace) {
    _isStale = false;
    Page().Activate(_currentTab == Tabs::News ? NewsEntries() : RewardEntries(), keepsPlace);
    // Depends on gifts alone: a mailbox holding only buildings or workers doesn't show the button.
    // It is the same on both tabs.
    _takeAllButton->Show(!MailManager::instance->GetRewards().empty());
    UpdateTabCounters();
}

// The highest `y` is the topmost row: of -100 and -300, the row at -100 wins. The heights are
// compared because the order of the nodes need not match the order on screen.
UIMailRewardItem* UIWindowMail::GetFirstRewardItem() const {
    UIMailRewardItem* first = nullptr;
    for (UIMailRewardItem* row : _rewardsView->GetNode()->GetAllBelow<UIMailRewardItem>()) {
        const MailRewardItem* reward = row->RewardData();
        if (row->IsVisible() && reward && reward->RewardType == MailRewardItem::Types::Items &&
            (!first || row->GetNode()->Position().y > first->GetNode()->Position().y))
            first = row;
    }
    return first;
}

void UIWindowMail::HandleTakeClick(const MailRewardItem& reward) {
    switch (reward.RewardType) {
        case MailRewardItem::Types::Items:
            // If the gift can't be taken, the window stays open and nothing is shown.
            if (const auto taken = MailManager::instance->TryTakeMailReward(reward.Id, reward.CacheType))
                ShowTaken(*taken);
            return;
        case MailRewardItem::Types::SceneObject: return Build(reward.Id);
        case MailRewardItem::Types::Worker: return Hire(reward.Id);
    }
}

// Serves a single gift and the button for all of them. The window closes even if the reward holds
// no items.
void UIWindowMail::ShowTaken(const RewardObject& reward) {
    if (reward.HasItems())
        UILootBoxReward::Unpack(reward);
    Close();
}

// There are three outcomes: a started building closes the window, a refusal explains itself and
// leaves it open, and an empty result does nothing.
void UIWindowMail::Build(const std::string& id) {
    const std::optional<ActivateResult> result = MailManager::instance->TryBuildStoredObject(id);
    if (result == ActivateResult::Started)
        Close();
    else if (result)
        ShowRefusal(*result);
}

void UIWindowMail::Hire(const std::string& id) {
    // Checked before the letter is touched, so a worker for whom there is no room stays in the
    // mailbox while the player is shown a house to buy.
    if (!WorkerHire::CanHireByLimit()) {
        Close();
        UIHelper::Refuse("Menu_workers_limit_message");
        return ShopManager::ShowHouseToBuy(PrevWindow::Mail);
    }
    // Null means that nobody was hired, and the window stays open.
    if (FarmWorker* worker = MailManager::instance->TryHireWorker(id)) {
        Close();
        WorkerHire::TryShowWorkerStats(worker);
    }
}

void UIWindowMail::HandleRewardSeen(const MailRewardItem& reward) {
    // Indexed by the reward's type, so the order must match `MailRewardItem::Types`: 0 is a gift,
    // 1 a building, 2 a worker.
    constexpr MessageTypes Kinds[] = {MessageTypes::Reward, MessageTypes::SceneObject, MessageTypes::Worker};
    MailManager::instance->SaveToSeen(reward.Id, reward.CacheType, Kinds[int(reward.RewardType)]);
    UpdateTabCounters();
}

void UIWindowMail::HandleNewsItemClick(MailNewsItem& news) {
    // The popup may not open; the letter counts as seen and read all the same.
    if (const Ref popup = UIManager::instance->ActivatePopup<UIPopupNewsMessage>())
        popup->SetContent(news);
    // A quick click can come before the row has been in view long enough to count as seen, so
    // opening a letter marks that as well.
    HandleNewsSeen(news);
    news.HasRead = true;
    MailManager::instance->SaveToRead(news.Id, news.CacheType);
}

void UIWindowMail::HandleNewsSeen(MailNewsItem& news) {
    // The flag on the entry is for the row's marks, and the call below keeps it in `MailManager`.
    // The counters come last so that they already include the change.
    news.Seen = true;
    MailManager::instance->SaveToSeen(news.Id, news.CacheType, MessageTypes::Message);
    UpdateTabCounters();
}

void UIWindowMail::UpdateTabCounters() {
    const MailManager& mail = *MailManager::instance;
    for (UICountedTab* tab : _tabs)
        tab->SetCounter(Tabs(tab->Tab) == Tabs::News ? mail.GetMessagesCount() : mail.GetRewardsCount());
}

}  // namespace game
