#include "game/community/MailManager.h"

#include <algorithm>

#include "game/camera/FarmCamera.h"
#include "game/community/mail/UIWindowMail.h"
#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/economy/rewards/RewardPopups.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/shop/ShopManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/orders/OrderBoardView.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/people/hiring/WorkerHire.h"
#include "game/people/workers/FarmWorker.h"
#include "game/player/PlayerState.h"

namespace game {
namespace {

constexpr int FramesBeforeLookingAtPost = 4;
constexpr float SecondsToLeaveCameraAlone = 10;

/// Those of the lists that are delivered.
template <class Entry, class... More>
std::vector<Entry*> Listed(const std::vector<Own<Entry>>& first, const More&... more) {
    std::vector<Entry*> listed;
    for (const auto* list : {&first, &more...}) {
        for (const Own<Entry>& entry : *list) {
            if (entry->Received)
                listed.push_back(entry.Get());
        }
    }
    return listed;
}

template <class Entry>
Entry* LetterAmong(const std::vector<Entry*>& entries, std::string_view id, MailCacheTypes cacheType) {
    const auto found = std::ranges::find_if(
        entries, [&](const Entry* entry) { return entry->Id == id && entry->CacheType == cacheType; });
    return found != entries.end() ? *found : nullptr;
}

/// Calls `visit` with the saved list of that kind.
auto WithList(LocalMessagesState& local, MessageTypes type, auto visit) {
    switch (type) {
        case MessageTypes::Reward: return visit(local.StoredRewards);
        case MessageTypes::SceneObject: return visit(local.StoredSceneObjects);
        case MessageTypes::Message: return visit(local.StoredMessages);
        case MessageTypes::Worker: break;
    }
    return visit(local.StoredWorkers);
}

void Remember(std::vector<std::string>& ids, const std::string& id) {
    if (!std::ranges::count(ids, id))
        ids.push_back(id);
}

void Grant(const MailManager::Items& items) {
    RewardManager::instance->AddReward(MailManager::ParseReward(items), CurrencySource::Mail);
}

void ShowInBox(const MailManager::Items& items) {
    if (items.empty())
        return;
    UILootBoxReward::Unpack(MailManager::ParseReward(items));
}

}  // namespace

void MailManager::Initialize(PlayerState& state) {
    _state = &state.MailState;
    _activity = &state.ActivityState;

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnPlayerControlReceived.Add(this, &MailManager::HandleGameLoaded);
    hub.OnSecondTick.Add(this, &MailManager::DeliverNextDue);
    hub.OnPileGranted.Add(this, [this](const ItemPileState& pile) {
        for (int copy = 0; pile.Type == ItemPileType::SceneObjects && copy < pile.Count; ++copy)
            AddLocalRewardSceneObject(pile.ItemName);
    });
    hub.OnBuildingCancel.Add(this, [this] { _beingPlaced = nullptr; });
    hub.OnSceneObjectBuy.Add(this, [this](const cfg::SceneObject* building) {
        if (const Ref placed = std::exchange(_beingPlaced, nullptr); placed && placed->SoId == building->Id)
            RemoveMessage(placed->Id, MessageTypes::SceneObject);
    });
}

// Sending

void MailManager::AddLocalMessage(Items items, Localization previewText, Localization header, Localization bodyTitle,
                                  Localization description, std::string link, std::string icon, int64_t delay,
                                  std::string notificationLocale) {
    Own<MailMessage> message = Make<MailMessage>();
    message->Items = std::move(items);
    message->Texts = {std::move(previewText), std::move(header), std::move(bodyTitle), std::move(description)};
    message->Link = std::move(link);
    message->LocalPicture = std::move(icon);
    message->NotificationLocale = std::move(notificationLocale);
    AddLocalMessage(std::move(message), delay);
}

void MailManager::AddLocalRewardMessage(Items items, std::string icon, Localization title, Localization description,
                                        int64_t delay, std::string notificationLocale) {
    Own<MailReward> reward = Make<MailReward>();
    reward->Items = std::move(items);
    reward->Icon = std::move(icon);
    reward->Texts = {std::move(title), std::move(description)};
    reward->NotificationLocale = std::move(notificationLocale);
    AddLocalRewardMessage(std::move(reward), delay);
}

void MailManager::AddLocalRewardSceneObject(std::string_view so, int64_t delay) {
    Own<StoredSceneObject> building = Make<StoredSceneObject>();
    building->SoId = so;
    AddLocalRewardSceneObject(std::move(building), delay);
}

void MailManager::AddLocalRewardWorker(Own<WorkerPreview> worker, int64_t delay) {
    Own<StoredWorker> stored = Make<StoredWorker>();
    stored->Worker = std::move(worker);
    AddLocalRewardWorker(std::move(stored), delay);
}

template <class Entry>
void MailManager::Add(std::vector<Own<Entry>>& list, Own<Entry> entry, int64_t delay) {
    Entry& added = *list.emplace_back(std::move(entry));
    added.CacheType = MailCacheTypes::Local;
    if (added.Id.empty())
        added.Id = std::to_string(_state->Local.MessageCounter++);
    if (added.Date < 0)
        added.Date = TimeUtils::CurrentUnixTime();
    if (delay <= 0)
        return Deliver(added);
    added.Date += delay;
    added.DelaySeconds = int(delay / 1000);
    HoldBack(added);
}

void MailManager::AddLocalMessage(Own<MailMessage> message, int64_t delay) {
    // A letter that comes every other week would fill the mailbox and the save with its emptied copies.
    std::erase_if(_state->Local.StoredMessages, [&](const Own<MailMessage>& earlier) {
        return earlier->RewardReceived && earlier->Texts && message->Texts &&
               earlier->Texts->Description.En == message->Texts->Description.En;
    });
    Add(_state->Local.StoredMessages, std::move(message), delay);
}

void MailManager::AddLocalRewardMessage(Own<MailReward> reward, int64_t delay) {
    Add(_state->Local.StoredRewards, std::move(reward), delay);
}

void MailManager::AddLocalRewardSceneObject(Own<StoredSceneObject> building, int64_t delay) {
    Add(_state->Local.StoredSceneObjects, std::move(building), delay);
}

void MailManager::AddLocalRewardWorker(Own<StoredWorker> worker, int64_t delay) {
    Add(_state->Local.StoredWorkers, std::move(worker), delay);
}

void MailManager::RemoveMessage(std::string_view id, MessageTypes type) {
    WithList(_state->Local, type,
             [id = std::string(id)](auto& list) { std::erase_if(list, [&](auto& entry) { return entry->Id == id; }); });
    std::erase_if(_delayed, std::logical_not());
}

// Delivering

void MailManager::HoldBack(BaseMailMessage& entry) {
    entry.Received = false;
    std::erase_if(_delayed, [&](const Ref<BaseMailMessage>& queued) { return !queued || queued.Get() == &entry; });
    const auto dateOf = [](const Ref<BaseMailMessage>& queued) { return queued->Date; };
    _delayed.emplace(std::ranges::upper_bound(_delayed, entry.Date, {}, dateOf), &entry);
}

void MailManager::DeliverNextDue() {
    if (_delayed.empty() || TimeUtils::CurrentUnixTime() < _delayed.front()->Date)
        return;
    Deliver(*_delayed.front());
}

void MailManager::LoadDelayed() {
    using enum MessageTypes;
    std::vector<Ref<BaseMailMessage>> waiting;
    for (const MessageTypes type : {Message, Reward, SceneObject, Worker}) {
        WithList(_state->Local, type, [&](auto& list) {
            for (auto& entry : list) {
                if (!entry->Received)
                    waiting.emplace_back(entry.Get());
            }
        });
    }
    for (const Ref<BaseMailMessage>& entry : waiting)
        entry->Date > TimeUtils::CurrentUnixTime() ? HoldBack(*entry) : Deliver(*entry);
}

void MailManager::Deliver(BaseMailMessage& entry) {
    std::erase_if(_delayed, [&](const Ref<BaseMailMessage>& queued) { return queued.Get() == &entry; });
    entry.Received = true;
    _lastMessageDate = std::max(_lastMessageDate, entry.Date);
    HandleNewMail();
    RecordDelivery(entry);
}

void MailManager::RecordDelivery(const BaseMailMessage& entry) {
    if (entry.CacheType == MailCacheTypes::Preset)
        Remember(_state->Preset.Received, entry.Id);
    if (!dynamic_cast<const StoredWorker*>(&entry)) {
        const bool isNews = dynamic_cast<const MailMessage*>(&entry);
        EventAggregator::instance->HandleMessageReceived(entry.Id,
                                                         isNews ? MessageTypes::Message : MessageTypes::Reward);
    }
}

// What is delivered

std::vector<MailReward*> MailManager::GetRewards() const {
    return Listed(_presetRewards, _state->Local.StoredRewards);
}

std::vector<StoredSceneObject*> MailManager::GetSORewards() const {
    return Listed(_state->Local.StoredSceneObjects);
}

std::vector<StoredWorker*> MailManager::GetWorkers() const {
    return Listed(_state->Local.StoredWorkers);
}

std::vector<MailMessage*> MailManager::GetMessages() const {
    return Listed(_presetMessages, _state->Local.StoredMessages);
}

int MailManager::GetRewardsCount() const {
    // A building that the game no longer has is not shown, and would stay unseen for ever.
    const auto isNewBuilding = [](const StoredSceneObject* stored) {
        return !stored->Seen && DB::instance->GameData.HasSceneObject(stored->SoId);
    };
    return int(std::ranges::count(GetRewards(), false, &MailReward::Seen) +
               std::ranges::count_if(GetSORewards(), isNewBuilding));
}

int MailManager::GetMessagesCount() const {
    return int(std::ranges::count(GetMessages(), false, &MailMessage::Seen));
}

bool MailManager::HasEverHadMail() const {
    return _lastMessageDate > 0 || _state->LastMessageDate > 0 || !GetWorkers().empty() || HasNewMessages();
}

BaseMailMessage* MailManager::FindLocal(std::string_view id, MessageTypes type) const {
    return WithList(_state->Local, type, [&](auto& list) -> BaseMailMessage* {
        const auto found = std::ranges::find_if(list, [&](auto& entry) { return entry->Id == id; });
        return found != list.end() ? found->Get() : nullptr;
    });
}

bool MailManager::HasSeen(std::string_view id, MailCacheTypes cacheType, MessageTypes type) const {
    if (cacheType == MailCacheTypes::Preset)
        return std::ranges::count(_state->Preset.Seen, id) > 0;
    const BaseMailMessage* entry = FindLocal(id, type);
    return cacheType == MailCacheTypes::Local && entry && entry->Seen;
}

bool MailManager::HasRead(std::string_view id, MailCacheTypes cacheType, MessageTypes type) const {
    if (cacheType == MailCacheTypes::Preset)
        return std::ranges::count(_state->Preset.Read, id) > 0;
    const BaseMailMessage* entry = FindLocal(id, type);
    return cacheType == MailCacheTypes::Local && entry && entry->HasRead;
}

void MailManager::SaveToSeen(const std::string& id, MailCacheTypes cacheType, MessageTypes type) {
    BaseMailMessage* entry = cacheType == MailCacheTypes::Local ? FindLocal(id, type) : nullptr;
    if (cacheType == MailCacheTypes::Preset) {
        Remember(_state->Preset.Seen, id);
        entry = LetterAmong(GetMessages(), id, cacheType);
        if (!entry)
            entry = LetterAmong(GetRewards(), id, cacheType);
    }
    if (entry)
        entry->Seen = true;
}

void MailManager::SaveToRead(const std::string& id, MailCacheTypes cacheType) {
    if (cacheType == MailCacheTypes::Preset)
        Remember(_state->Preset.Read, id);
    if (MailMessage* message = LetterAmong(GetMessages(), id, cacheType))
        message->HasRead = true;
}

// Taking

std::vector<std::string>& MailManager::ReceivedRewards(MailCacheTypes cacheType) const {
    return cacheType == MailCacheTypes::Preset ? _state->Preset.ReceivedRewards : _state->Local.ReceivedRewards;
}

MailManager::Items MailManager::TakeOut(MailReward& reward) {
    Items items = std::move(reward.Items);
    Remember(ReceivedRewards(reward.CacheType), reward.Id);
    std::erase_if(reward.CacheType == MailCacheTypes::Preset ? _presetRewards : _state->Local.StoredRewards,
                  [&](const Own<MailReward>& each) { return each.Get() == &reward; });
    return items;
}

bool MailManager::TryTakeMailReward(const std::string& id, MailCacheTypes cacheType) {
    MailReward* reward = LetterAmong(GetRewards(), id, cacheType);
    if (!reward)
        return false;
    const Items items = TakeOut(*reward);
    Grant(items);
    ShowInBox(items);
    return true;
}

void MailManager::TakeAllReward() {
    Items sum;
    for (MailReward* reward : GetRewards()) {
        const Items items = TakeOut(*reward);
        Grant(items);
        for (const auto& [item, count] : items)
            sum[item] += count;
    }
    ShowInBox(sum);
}

bool MailManager::TryTakeMessageReward(const std::string& id, MailCacheTypes cacheType) {
    MailMessage* message = LetterAmong(GetMessages(), id, cacheType);
    if (!message || message->RewardReceived || message->Items.empty())
        return false;
    Remember(ReceivedRewards(cacheType), id);
    message->RewardReceived = true;
    Grant(message->Items);
    ShowInBox(message->Items);
    return true;
}

bool MailManager::TryBuildStoredObject(const std::string& id) {
    StoredSceneObject* stored = LetterAmong(GetSORewards(), id, MailCacheTypes::Local);
    const cfg::SceneObject* building = stored ? DB::instance->GameData.FindSceneObject(stored->SoId) : nullptr;
    if (!building)
        return false;
    switch (BuildingsManager::instance->TryActivateSceneObject(*building, GetEndChildResult(*building, true).Id,
                                                               Sources::FromStorage, cfg::SceneZone::City, nullptr)) {
        case ActivateResult::Started: _beingPlaced = stored; return true;
        case ActivateResult::LimitReached: UIHelper::Refuse("Menu_max_buildings"); break;
        case ActivateResult::RequirementNotMet: UIHelper::Refuse("insufficient_city_level"); break;
        case ActivateResult::NeedsCommunalPlaces: ShopManager::ShowCommunalHint(); break;
        case ActivateResult::TooExpensive: break;  // a gift has no price
    }
    return false;
}

bool MailManager::TryHireWorker(const std::string& id) {
    const StoredWorker* stored = LetterAmong(GetWorkers(), id, MailCacheTypes::Local);
    if (!stored || !stored->Worker)
        return false;
    if (!WorkerHire::CanHireByLimit()) {
        UIManager::instance->DeEnqueueWindow<UIWindowMail>();
        UIHelper::Refuse("Menu_workers_limit_message");
        ShopManager::ShowHouseToBuy(PrevWindow::Mail);
        return false;
    }
    // A frame later, when the mail window has made way.
    const auto present = [](FarmWorker* worker) {
        NextFrameCall(worker, [worker] { WorkerHire::TryShowWorkerStats(worker); });
    };
    if (!WorkerHire::TryHireWorker(*stored->Worker, {.OnLoad = {this, present}}))
        return false;
    RemoveMessage(id, MessageTypes::Worker);
    return true;
}

MailManager::Items MailManager::ItemsOf(const std::vector<cfg::ItemPile>& piles) {
    Items items;
    for (const cfg::ItemPile& pile : piles)
        items[pile.Item.Id] += pile.Count;
    return items;
}

RewardObject MailManager::ParseReward(const Items& items) {
    std::vector<ItemPileState> piles;
    for (const auto& [item, count] : items) {
        if (DB::instance->GameData.HasItem(item))
            piles.push_back({item, count});
    }
    return RewardObject(std::move(piles));
}

int MailManager::GetSpaceNeed(const RewardObject& reward) {
    int need = 0;
    for (const ItemPileState& pile : reward.ItemsRewards) {
        if (const cfg::Item* item = DB::instance->GameData.FindItem(pile.ItemName); item && !item->IsHidden)
            need += pile.Count;
    }
    return need;
}

bool MailManager::HasSpace(const RewardObject& reward) {
    return InventoryManager::instance->FreeSpace() >= GetSpaceNeed(reward);
}

// Calling the player

void MailManager::OpenMail() {
    UIManager::instance->EnqueueWindow<UIWindowMail>(PrevWindow::MainScreen);
    // Never back: without the server, the newest letter may be missing today.
    _state->LastMessageDate = std::max(_state->LastMessageDate, _lastMessageDate);
    HasNewMail = false;
    EventAggregator::instance->HandleOpenMail();
}

void MailManager::HandleNewMail() {
    if (!std::exchange(HasNewMail, true) && _isGameLoaded)
        SoundEngine::PlaySound("mail_arrived");
    EventAggregator::instance->HandleNewMail();
    if (TimeUtils::CurrentUnixTime() >= _leavesCameraUntil)
        LookAtPostOffice();
}

void MailManager::LeaveCameraAlone() {
    _leavesCameraUntil = TimeUtils::CurrentUnixTimePlusSeconds(SecondsToLeaveCameraAlone);
}

void MailManager::LookAtPostOffice() {
    if (!_isGameLoaded || std::exchange(_isLookPending, true))
        return;
    const auto look = [this] {
        _isLookPending = false;
        // The player may have been to the mailbox meanwhile.
        if (const OrderBoardView* post = BoardRequestsManager::BoardWorldView(); post && HasNewMail)
            FarmCamera::LookAt(post->OffsetTransform()->Position(), false, false);
    };
    UIManager::instance->WaitForActivities(this, look, FramesBeforeLookingAtPost);
}

void MailManager::CheckNewMailOnLoad() {
    const auto noteNewest = [this](const auto& entries) {
        for (const BaseMailMessage* entry : entries)
            _lastMessageDate = std::max(_lastMessageDate, entry->Date);
    };
    noteNewest(GetMessages());
    noteNewest(GetRewards());
    noteNewest(GetSORewards());
    EventAggregator::instance->HandleMailLoad();
    if (!HasNewMail && _state->LastMessageDate < _lastMessageDate)
        HandleNewMail();
}

}  // namespace game
