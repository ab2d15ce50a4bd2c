#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/player/state/MailStates.h"

namespace cfg {
struct ItemPile;
struct UserProgressMessage;
}  // namespace cfg

namespace game {

struct ActivityState;
struct IncomeInfo;
struct PresetInfo;
struct RewardObject;

/// The mailbox: news, gifts, buildings to place and workers to take on. They come from the game itself, or from the
/// server, as presets for everybody and incomes for this player. Local entries are saved whole; of a preset only what
/// became of it. The two kinds count their ids apart. Dates and delays are milliseconds.
class MailManager : public BaseManager<MailManager> {
public:
    using MessageTypes = game::MessageTypes;
    using Items = IdMap<int>;

    static constexpr std::string_view IncomeTypeItems = "item", IncomeTypeMail = "mail",
                                      IncomeTypeBuilding = "building", IncomeTypeLeaderboard = "leaderboard";

    /// Without it only `Load` starts the mailbox: for scenarios in which no letter is to turn the camera.
    static inline bool StartsByItself = true;

    /// Something has come since the mailbox was last opened.
    bool HasNewMail = false;

    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    // Sending

    void AddLocalMessage(Items items, Localization previewText, Localization header, Localization bodyTitle,
                         Localization description, std::string link, std::string icon, int64_t delay = 0,
                         std::string notificationLocale = {});
    /// Without an icon it shows its first item.
    void AddLocalRewardMessage(Items items, std::string icon, Localization title, Localization description,
                               int64_t delay = 0, std::string notificationLocale = {});
    void AddLocalRewardSceneObject(std::string_view so, int64_t delay = 0);
    void AddLocalRewardWorker(Own<WorkerPreview> worker, int64_t delay = 0);

    /// An entry without id or date gets them here.
    void AddLocalMessage(Own<MailMessage> message, int64_t delay = 0);
    void AddLocalRewardMessage(Own<MailReward> reward, int64_t delay = 0);
    void AddLocalRewardSceneObject(Own<StoredSceneObject> building, int64_t delay = 0);
    void AddLocalRewardWorker(Own<StoredWorker> worker, int64_t delay = 0);
    void RemoveMessage(std::string_view id, MessageTypes type);

    // What is delivered: presets first, then local entries

    std::vector<MailReward*> GetRewards() const;
    std::vector<StoredSceneObject*> GetSORewards() const;
    std::vector<StoredWorker*> GetWorkers() const;
    std::vector<MailMessage*> GetMessages() const;
    /// These three are about what has not been seen. Workers don't count.
    int GetRewardsCount() const;
    int GetMessagesCount() const;
    bool HasNewMessages() const { return GetRewardsCount() + GetMessagesCount() > 0; }

    /// Local gifts, also those on their way.
    int StoredItemsCount() const { return int(_state->Local.StoredRewards.size()); }
    bool HasEverHadMail() const;
    /// What is on its way, earliest first.
    const std::vector<Ref<BaseMailMessage>>& GetDelayMessages() const { return _delayed; }

    bool HasSeen(std::string_view id, MailCacheTypes cacheType, MessageTypes type) const;
    bool HasRead(std::string_view id, MailCacheTypes cacheType, MessageTypes type) const;
    void SaveToSeen(const std::string& id, MailCacheTypes cacheType, MessageTypes type);
    void SaveToRead(const std::string& id, MailCacheTypes cacheType);

    // Taking. Gifts go into the storage however full it is.

    bool TryTakeMailReward(const std::string& id, MailCacheTypes cacheType);
    void TakeAllReward();
    bool TryTakeMessageReward(const std::string& id, MailCacheTypes cacheType);
    /// Begins the placing. The entry stays until the building stands.
    bool TryBuildStoredObject(const std::string& id);
    bool TryHireWorker(const std::string& id);

    static Items ItemsOf(const std::vector<cfg::ItemPile>& piles);
    static RewardObject ParseReward(const Items& items);
    static int GetSpaceNeed(const RewardObject& reward);
    static bool HasSpace(const RewardObject& reward);

    // Calling the player

    void OpenMail();
    void HandleNewMail();
    void LookAtPostOffice();
    /// What comes in the next seconds doesn't turn the camera: the player has come to see something else.
    void LeaveCameraAlone();

    // Fetching (mail/MailSources.cpp). Where the server fails, nothing happens until the next time.

    /// From now on until the game ends, letters come by themselves.
    void Load();
    void LoadMailPresets();
    /// `onLoaded` comes once for each income that is new.
    void LoadIncomes(Callback<> onLoaded = {});
    void CheckPlayerProgress();
    /// False for one that was sent before.
    bool TrySendProgress(const cfg::UserProgressMessage& message);

private:
    template <class Entry>
    void Add(std::vector<Own<Entry>>& list, Own<Entry> entry, int64_t delay);
    void HoldBack(BaseMailMessage& entry);
    void Deliver(BaseMailMessage& entry);
    void RecordDelivery(const BaseMailMessage& entry);
    void DeliverNextDue();
    void LoadDelayed();
    void CheckNewMailOnLoad();
    BaseMailMessage* FindLocal(std::string_view id, MessageTypes type) const;
    std::vector<std::string>& ReceivedRewards(MailCacheTypes cacheType) const;
    Items TakeOut(MailReward& reward);

    void HandleGameLoaded();
    void TryStartTutorial();
    void TrySendProgress();
    void SendProgress(const cfg::UserProgressMessage& message);
    void ReadPresets(const std::vector<PresetInfo>& presets);
    void ReadPreset(const PresetInfo& preset);
    void SchedulePreset(BaseMailMessage& entry);
    void ReceiveIncomes(const std::vector<IncomeInfo>& incomes, const Callback<>& onLoaded);
    bool TryAddIncome(const IncomeInfo& income);

    MailState* _state = nullptr;
    const ActivityState* _activity = nullptr;
    std::vector<const cfg::UserProgressMessage*> _progressMails, _activityMails;
    std::vector<Own<MailMessage>> _presetMessages;
    std::vector<Own<MailReward>> _presetRewards;
    /// Presets whose requirement doesn't hold yet.
    std::vector<Ref<BaseMailMessage>> _conditionalPresets;
    std::vector<Ref<BaseMailMessage>> _delayed;
    Ref<StoredSceneObject> _beingPlaced;
    int64_t _lastMessageDate = -1;
    int64_t _leavesCameraUntil = 0;
    bool _isGameLoaded = false;
    bool _isLoaded = false;
    bool _isLookPending = false;
};

}  // namespace game
