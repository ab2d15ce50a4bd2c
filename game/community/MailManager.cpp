/*
 * Runs the mailbox from sending to taking out. Letters come in through the `Add...` and
 * `AddPreset` methods, wait in `_delayed` sorted by date if they aren't due, and are released by
 * `DeliverNextDue` on the second tick. Delivery sets `Received`, which the getters filter by, and
 * raises the events that call the player. Local entries live in the saved state itself, while
 * presets are held here and matched by id to saved lists of what became of them. `Initialize` has
 * to come first, since it sets `_state`. `_delayed` and `_conditionalPresets` don't own their
 * entries: a reference turns null once its entry is deleted.
 */
#include "game/community/MailManager.h"

#include <algorithm>

#include "game/camera/FarmCamera.h"
#include "game/community/mail/MailSources.h"
#include "game/community/mail/UIWindowMail.h"
#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/BuildingsManager.h"
#include "game/interface/UIManager.h"
#include "game/orders/OrderBoardView.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/people/hiring/WorkerHire.h"
#include "game/people/workers/FarmWorker.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaExtension.h"

namespace game {
namespace {

constexpr int FramesBeforeLookingAtPost = 4;
constexpr float SecondsToLeaveCameraAlone = 10;

/// The entries of the lists that are delivered.
template <class Entry, class... More>
std::vector<Entry*> Listed(const std::vector<Own<Entry>>& first, const More&... more) {
    std::vector<Entry*> listed;
    // The lists are walked in the order of the arguments, so presets passed first come first in
    // the result. The braces need lists of one and the same type.
    for (const auto* list : {&first, &more...}) {
        for (const Own<Entry>& entry : *list) {
            if (entry->Received)
                listed.push_back(entry.Get());
        }
    }
    // The pointers are a snapshot: a caller may remove entries from the lists while walking it,
    // but a pointer is dead once its own entry has been removed.
    return listed;
}

template <class Entry>
Entry* LetterAmong(const std::vector<Entry*>& entries, std::string_view id, MailCacheTypes cacheType) {
    // The id alone is not enough, as a preset and a local letter may both be called "7".
    const auto found = std::ranges::find_if(
        entries, [&](const Entry* entry) { return entry->Id == id && entry->CacheType == cacheType; });
    return found != entries.end() ? *found : nullptr;
}

/// Calls `visit` with the saved list of that kind.
auto WithList(LocalMessagesState& local, MessageTypes type, auto visit) {
    // `visit` must return the same type for all four lists, or the return type can't be deduced.
    // Workers are handled after the switch, so that each path returns a value.
    switch (type) {
        case MessageTypes::Reward: return visit(local.StoredRewards);
        case MessageTypes::SceneObject: return visit(local.StoredSceneObjects);
        case MessageTypes::Message: return visit(local.StoredMessages);
        case MessageTypes::Worker: break;
    }
    return visit(local.StoredWorkers);
}

bool IsAmong(const std::vector<std::string>& ids, std::string_view id) {
    return std::ranges::count(ids, id) > 0;
}

// Keeps the saved id lists free of duplicates, however often the same letter is seen, read or
// taken.
void Remember(std::vector<std::string>& ids, const std::string& id) {
    if (!IsAmong(ids, id))
        ids.push_back(id);
}

/// An entry for the mailbox with what news and gifts have in common.
template <class Entry>
Own<Entry> MakeEntry(auto& letter) {
    // Empties `letter` of these fields by moving them. What only one kind of letter has, such as a
    // link or an icon, is left for the caller to move.
    Own<Entry> entry = Make<Entry>();
    entry->Id = std::move(letter.Id);
    entry->Date = letter.Date;
    entry->Items = std::move(letter.Items);
    entry->Texts = std::move(letter.Texts);
    entry->NotificationLocale = std::move(letter.NotificationLocale);
    return entry;
}

// Gives the items to the player and returns what was really given, without the items that
// `ParseReward` drops, so that the caller can show it.
RewardObject Grant(const MailManager::Items& items) {
    RewardObject reward = MailManager::ParseReward(items);
    RewardManager::instance->AddReward(reward, CurrencySource::Mail);
    return reward;
}

}  // namespace

// Constructor and destructor are defined here because the header only declares `MailSources`,
// while this file has its full definition.
MailManager::MailManager() = default;
MailManager::~MailManager() = default;

void MailManager::Initialize(PlayerState& state) {
    _state = &state.MailState;
    EventAggregator& hub = *EventAggregator::instance;
    // Before the sources hear of it, which may send letters at once.
    hub.OnPlayerControlReceived.Add(this, [this] { _isGameLoaded = true; });
    _sources = Make<MailSources>(state.MailState, state.ActivityState);

    hub.OnSecondTick.Add(this, &MailManager::DeliverNextDue);
    // Buildings are stored one by one: a pile of 3 becomes three entries, each with its own id, to
    // be placed separately. Piles of other types end the loop at once.
    hub.OnPileGranted.Add(this, [this](const ItemPileState& pile) {
        for (int copy = 0; pile.Type == ItemPileType::SceneObjects && copy < pile.Count; ++copy)
            AddLocalRewardSceneObject(pile.ItemName);
    });
    hub.OnBuildingCancel.Add(this, [this] { _beingPlaced = nullptr; });
    // The purchase closes the placing that `TryBuildStoredObject` began. `_beingPlaced` is cleared
    // even if another building was bought, and the entry leaves the mailbox only if the building
    // is the one it holds.
    hub.OnSceneObjectBuy.Add(this, [this](const cfg::SceneObject* building) {
        if (const Ref placed = std::exchange(_beingPlaced, nullptr); placed && placed->SoId == building->Id)
            RemoveMessage(placed->Id, MessageTypes::SceneObject);
    });
}

// Sending

void MailManager::AddLocalMessage(News news, int64_t delay) {
    // A letter that comes every other week would fill the mailbox and the save with its emptied copies.
    std::erase_if(_state->Local.StoredMessages, [&](const Own<MailMessage>& earlier) {
        // Only copies whose gift has been taken go. A letter with the same English text and an
        // untaken gift stays beside the new one.
        return earlier->RewardReceived && earlier->Texts && earlier->Texts->Description.En == news.Texts.Description.En;
    });
    // This moves the texts out of `news`, so the comparison with earlier letters has to be done
    // before.
    Own<MailMessage> message = MakeEntry<MailMessage>(news);
    message->Link = std::move(news.Link);
    message->LocalPicture = std::move(news.Picture);
    message->Requirement = std::move(news.Requirement);
    Add(_state->Local.StoredMessages, std::move(message), delay);
}

void MailManager::AddLocalRewardMessage(Gift gift, int64_t delay) {
    Own<MailReward> reward = MakeEntry<MailReward>(gift);
    reward->Icon = std::move(gift.Icon);
    Add(_state->Local.StoredRewards, std::move(reward), delay);
}

void MailManager::AddLocalRewardSceneObject(std::string_view so, int64_t delay) {
    Own<StoredSceneObject> building = Make<StoredSceneObject>();
    building->SoId = so;
    AddLocalRewardSceneObject(std::move(building), delay);
}

void MailManager::AddLocalRewardWorker(Own<WorkerPreview> worker, int64_t delay) {
    Own<StoredWorker> stored = Make<StoredWorker>();
    stored->Worker = std::move(worker);
    Add(_state->Local.StoredWorkers, std::move(stored), delay);
}

// The common path for all local entries: store, fill in what is missing, then deliver or queue.
// `added` refers to the entry and not to its slot in the vector, so it stays good when the list
// grows.
template <class Entry>
void MailManager::Add(std::vector<Own<Entry>>& list, Own<Entry> entry, int64_t delay) {
    Entry& added = *list.emplace_back(std::move(entry));
    added.CacheType = MailCacheTypes::Local;
    // The counter is part of the saved state, so numbering goes on after a restart and doesn't
    // repeat the ids of letters that are still stored.
    if (added.Id.empty())
        added.Id = std::to_string(_state->Local.MessageCounter++);
    if (added.Date < 0)
        added.Date = TimeUtils::CurrentUnixTime();
    if (delay <= 0)
        return Deliver(added);
    // With a date of 1,000,000 and a delay of 90,000 ms, the letter is due at 1,090,000 and
    // `DelaySeconds` is 90. Parts of a second are dropped from `DelaySeconds` but not from the
    // date.
    added.Date += delay;
    added.DelaySeconds = int(delay / 1000);
    HoldBack(added);
}

void MailManager::AddLocalRewardSceneObject(Own<StoredSceneObject> building, int64_t delay) {
    Add(_state->Local.StoredSceneObjects, std::move(building), delay);
}

void MailManager::RemoveMessage(std::string_view id, MessageTypes type) {
    // The id is copied because the caller may pass a view of the entry's own `Id`, as the purchase
    // handler does, and that string dies with the entry.
    WithList(_state->Local, type,
             [id = std::string(id)](auto& list) { std::erase_if(list, [&](auto& entry) { return entry->Id == id; }); });
    // A removed entry may still have been on its way. Its null reference must go, since
    // `DeliverNextDue` reads the date of the front entry.
    std::erase_if(_delayed, std::logical_not());
}

// Presets

void MailManager::AddPreset(Own<MailMessage> news) {
    // Presets aren't saved whole, so their flags are rebuilt from the saved ids. News whose gift
    // was taken is still added, as it can be read again.
    news->HasRead = IsAmong(_state->Preset.Read, news->Id);
    news->RewardReceived = IsAmong(_state->Preset.ReceivedRewards, news->Id);
    SchedulePreset(*_presetMessages.emplace_back(std::move(news)));
}

void MailManager::AddPreset(Own<MailReward> gift) {
    if (!IsAmong(_state->Preset.ReceivedRewards, gift->Id))
        SchedulePreset(*_presetRewards.emplace_back(std::move(gift)));
}

// Sorts a preset into one of four cases: delivered before, waiting for its requirement, waiting
// for its delay, or due now. The list must own the preset already, since references to it are
// kept.
void MailManager::SchedulePreset(BaseMailMessage& preset) {
    preset.CacheType = MailCacheTypes::Preset;
    preset.Seen = IsAmong(_state->Preset.Seen, preset.Id);
    // It was delivered before, so it neither waits nor is announced a second time.
    if (IsAmong(_state->Preset.Received, preset.Id))
        return;
    if (!LuaExtension::IsTrue(preset.Requirement)) {
        // Hides the preset from the getters until `CheckRequirements` finds that its requirement
        // holds.
        preset.Received = false;
        _conditionalPresets.emplace_back(&preset);
        return;
    }
    StartPresetDelay(preset);
    if (TimeUtils::CurrentUnixTime() < preset.Date)
        HoldBack(preset);
    else
        RecordDelivery(preset);
}

/// A delay that began in an earlier session runs on from there.
void MailManager::StartPresetDelay(BaseMailMessage& preset) {
    // `try_emplace` keeps the time saved at the first call, so reloading doesn't restart the
    // delay. If that was at 1,000,000 and the delay is 3,600 seconds, the date is 4,600,000 in
    // each later session too.
    const int64_t since = _state->Preset.LoadedDates.try_emplace(preset.Id, TimeUtils::CurrentUnixTime()).first->second;
    // Widened before multiplying: a delay of 30 days is 2,592,000,000 ms, more than a 32-bit int
    // holds.
    preset.Date = since + int64_t(preset.DelaySeconds) * 1000;
}

void MailManager::CheckRequirements() {
    // One that can no longer be read counts as false, and takes no letter away.
    std::erase_if(_state->Local.StoredMessages, [](const Own<MailMessage>& letter) {
        // Asks whether the negation is true, which an unreadable requirement fails as well. The
        // brackets negate the whole term: without them, `a or b` would become `not a or b`.
        // Delivered letters and those without a requirement are left alone.
        return !letter->Received && !letter->Requirement.empty() &&
               LuaExtension::IsTrue(fmt::format("not ({})", letter->Requirement));
    });
    std::erase_if(_delayed, std::logical_not());
    // The member is emptied first, so that presets still waiting can be put back while the old
    // list is walked. References that have turned null are dropped on the way.
    for (const Ref<BaseMailMessage>& preset : std::exchange(_conditionalPresets, {})) {
        if (preset && LuaExtension::IsTrue(preset->Requirement)) {
            StartPresetDelay(*preset);
            // Even without a delay the preset goes through the queue, and so arrives with the next
            // tick that finds it due, with sound and events.
            HoldBack(*preset);
        } else if (preset) {
            _conditionalPresets.push_back(preset);
        }
    }
}

// Only the loaded presets go; the saved record of them stays for when they are added again. Their
// null references leave `_delayed` at once, and `_conditionalPresets` with the next
// `CheckRequirements`.
void MailManager::ForgetPresets() {
    _presetRewards.clear();
    _presetMessages.clear();
    std::erase_if(_delayed, std::logical_not());
}

// Delivering

void MailManager::HoldBack(BaseMailMessage& entry) {
    entry.Received = false;
    // An entry may be queued once at most, so its old place is given up. Null references must go
    // too, because the search below reads the date of what is queued.
    std::erase_if(_delayed, [&](const Ref<BaseMailMessage>& queued) { return !queued || queued.Get() == &entry; });
    const auto dateOf = [](const Ref<BaseMailMessage>& queued) { return queued->Date; };
    // Keeps the queue sorted, with equal dates in order of arrival: into dates 100, 200, 300, a
    // new 200 goes just before 300.
    _delayed.emplace(std::ranges::upper_bound(_delayed, entry.Date, {}, dateOf), &entry);
}

// Looks at the front only, which is the earliest. One tick delivers one entry at most, so letters
// that fall due together arrive on successive ticks.
void MailManager::DeliverNextDue() {
    if (_delayed.empty() || TimeUtils::CurrentUnixTime() < _delayed.front()->Date)
        return;
    Deliver(*_delayed.front());
}

void MailManager::LoadDelayed() {
    using enum MessageTypes;
    // The waiting entries are gathered before any is delivered, so that the saved lists aren't
    // being walked while delivery raises its events.
    std::vector<Ref<BaseMailMessage>> waiting;
    for (const MessageTypes type : {Message, Reward, SceneObject, Worker}) {
        WithList(_state->Local, type, [&](auto& list) {
            for (auto& entry : list) {
                if (!entry->Received)
                    waiting.emplace_back(entry.Get());
            }
        });
    }
    // An entry due exactly now is delivered, as in `DeliverNextDue`.
    for (const Ref<BaseMailMessage>& entry : waiting)
        entry->Date > TimeUtils::CurrentUnixTime() ? HoldBack(*entry) : Deliver(*entry);
}

void MailManager::Deliver(BaseMailMessage& entry) {
    // Does nothing for a letter sent without delay, which was never queued.
    std::erase_if(_delayed, [&](const Ref<BaseMailMessage>& queued) { return queued.Get() == &entry; });
    // Set before the events below, so that a listener that asks for the mail finds the new entry
    // in it.
    entry.Received = true;
    _lastMessageDate = std::max(_lastMessageDate, entry.Date);
    HandleNewMail();
    RecordDelivery(entry);
}

void MailManager::RecordDelivery(const BaseMailMessage& entry) {
    // The saved id keeps `SchedulePreset` from queuing or announcing the preset again after a
    // restart.
    if (entry.CacheType == MailCacheTypes::Preset)
        Remember(_state->Preset.Received, entry.Id);
    // Stored workers raise no received event. Buildings are reported as rewards, like gifts.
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
    // Workers are asked for separately, because `HasNewMessages` doesn't count them. Both dates
    // are needed: one covers this session, the other the last visit to the mailbox in the save.
    return _lastMessageDate > 0 || _state->LastMessageDate > 0 || !GetWorkers().empty() || HasNewMessages();
}

BaseMailMessage* MailManager::FindLocal(std::string_view id, MessageTypes type) const {
    // The return type is spelled out because the lists hold different entry types and `WithList`
    // needs one common result.
    return WithList(_state->Local, type, [&](auto& list) -> BaseMailMessage* {
        const auto found = std::ranges::find_if(list, [&](auto& entry) { return entry->Id == id; });
        return found != list.end() ? found->Get() : nullptr;
    });
}

bool MailManager::HasSeen(std::string_view id, MailCacheTypes cacheType, MessageTypes type) const {
    // For presets the saved ids decide, and `type` plays no part. A local entry answers for
    // itself, and one that is gone counts as not seen.
    if (cacheType == MailCacheTypes::Preset)
        return IsAmong(_state->Preset.Seen, id);
    const BaseMailMessage* entry = FindLocal(id, type);
    return cacheType == MailCacheTypes::Local && entry && entry->Seen;
}

bool MailManager::HasRead(std::string_view id, MailCacheTypes cacheType, MessageTypes type) const {
    if (cacheType == MailCacheTypes::Preset)
        return IsAmong(_state->Preset.Read, id);
    const BaseMailMessage* entry = FindLocal(id, type);
    return cacheType == MailCacheTypes::Local && entry && entry->HasRead;
}

void MailManager::SaveToSeen(const std::string& id, MailCacheTypes cacheType, MessageTypes type) {
    BaseMailMessage* entry = cacheType == MailCacheTypes::Local ? FindLocal(id, type) : nullptr;
    if (cacheType == MailCacheTypes::Preset) {
        // Both places are needed: the saved id restores the flag when the preset is loaded again,
        // and the entry's own flag is what the counts read now. A local entry is saved whole, so
        // its flag is enough.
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
    // The items and the id are used before the entry is erased. After that, `reward` no longer
    // exists, so callers may work only with the returned items.
    Items items = std::move(reward.Items);
    // For a preset, this id is what makes `AddPreset` refuse the gift when it is offered again.
    Remember(ReceivedRewards(reward.CacheType), reward.Id);
    std::erase_if(reward.CacheType == MailCacheTypes::Preset ? _presetRewards : _state->Local.StoredRewards,
                  [&](const Own<MailReward>& each) { return each.Get() == &reward; });
    return items;
}

std::optional<RewardObject> MailManager::TryTakeMailReward(const std::string& id, MailCacheTypes cacheType) {
    MailReward* reward = LetterAmong(GetRewards(), id, cacheType);
    // `TakeOut` finishes before `Grant` begins, so the gift has left the mailbox by the time the
    // reward is added.
    return reward ? std::optional(Grant(TakeOut(*reward))) : std::nullopt;
}

RewardObject MailManager::TakeAllReward() {
    Items sum;
    for (MailReward* reward : GetRewards()) {
        const Items items = TakeOut(*reward);
        // Each gift is granted by itself and the sum is only for showing. Gifts of 2 and 3 of an
        // item are added as 2 and 3, and the result says 5; granting the sum too would double
        // them.
        Grant(items);
        for (const auto& [item, count] : items)
            sum[item] += count;
    }
    return ParseReward(sum);
}

std::optional<RewardObject> MailManager::TryTakeMessageReward(const std::string& id, MailCacheTypes cacheType) {
    MailMessage* message = LetterAmong(GetMessages(), id, cacheType);
    if (!message || message->RewardReceived || message->Items.empty())
        return std::nullopt;
    // Unlike a gift, the letter stays in the mailbox with its items. The flag and the saved id
    // alone prevent a second taking, and both are set before the items are given.
    Remember(ReceivedRewards(cacheType), id);
    message->RewardReceived = true;
    return Grant(message->Items);
}

std::optional<ActivateResult> MailManager::TryBuildStoredObject(const std::string& id) {
    StoredSceneObject* stored = LetterAmong(GetSORewards(), id, MailCacheTypes::Local);
    const cfg::SceneObject* building = stored ? DB::instance->GameData.FindSceneObject(stored->SoId) : nullptr;
    if (!building)
        return std::nullopt;
    const ActivateResult result = BuildingsManager::instance->TryActivateSceneObject(
        *building, GetEndChildResult(*building).Id, Sources::FromStorage, cfg::SceneZone::City, nullptr);
    // Only a placing that really began is remembered. The entry itself is untouched until the
    // purchase event removes it; a cancel event just forgets the link.
    if (result == ActivateResult::Started)
        _beingPlaced = stored;
    return result;
}

FarmWorker* MailManager::TryHireWorker(const std::string& id) {
    const StoredWorker* stored = LetterAmong(GetWorkers(), id, MailCacheTypes::Local);
    if (!stored || !stored->Worker)
        return nullptr;
    const HireResult hired = WorkerHire::TryHireWorker(*stored->Worker);
    // A worker who couldn't be hired stays in the mailbox for another try. After the removal
    // `stored` is dead, so the result is read from `hired`.
    if (hired)
        RemoveMessage(id, MessageTypes::Worker);
    return hired.Worker;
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
        // Hidden items and those the configuration doesn't know take up no space.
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
    // The date never goes back: without the server, the newest letter may be missing today.
    _state->LastMessageDate = std::max(_state->LastMessageDate, _lastMessageDate);
    HasNewMail = false;
    EventAggregator::instance->HandleOpenMail();
}

void MailManager::HandleNewMail() {
    // The exchange has to stand first, so that the flag is set even before the game is loaded. The
    // sound plays for the first letter after a visit to the mailbox, not for those that join it
    // unopened.
    if (!std::exchange(HasNewMail, true) && _isGameLoaded)
        SoundEngine::PlaySound("mail_arrived");
    EventAggregator::instance->HandleNewMail();
    if (TimeUtils::CurrentUnixTime() >= _leavesCameraUntil)
        LookAtPostOffice();
}

void MailManager::LeaveCameraAlone() {
    // A further call starts the time anew. Only `HandleNewMail` heeds it; a direct call of
    // `LookAtPostOffice` still turns the camera.
    _leavesCameraUntil = TimeUtils::CurrentUnixTimePlusSeconds(SecondsToLeaveCameraAlone);
}

void MailManager::LookAtPostOffice() {
    // The order matters: while the game isn't loaded the pending flag must stay false, as nothing
    // would be queued to reset it and later looks would be blocked. Once set, it merges several
    // letters into one look.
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
        // Looks for the newest delivered date among news, gifts and buildings. Workers are left
        // out.
        for (const BaseMailMessage* entry : entries)
            _lastMessageDate = std::max(_lastMessageDate, entry->Date);
    };
    noteNewest(GetMessages());
    noteNewest(GetRewards());
    noteNewest(GetSORewards());
    EventAggregator::instance->HandleMailLoad();
    // With a last visit saved at 5,000, a newest letter of 7,000 calls the player and one of 5,000
    // doesn't. If `HasNewMail` is set, the player has been called already.
    if (!HasNewMail && _state->LastMessageDate < _lastMessageDate)
        HandleNewMail();
}

}  // namespace game
