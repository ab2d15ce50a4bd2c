#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/economy/rewards/RewardObject.h"
#include "game/player/state/MailStates.h"

namespace cfg {
struct ItemPile;
}

namespace game {

class MailSources;
enum class ActivateResult;

/// The mailbox: news, gifts, buildings to place and workers to take on. Local entries are the player's own and are
/// saved whole; presets come from the server for everybody, and only what became of each is saved. The two kinds count
/// their ids apart. Dates and delays are milliseconds.
class MailManager : public BaseManager<MailManager> {
public:
    using MessageTypes = game::MessageTypes;
    using Items = IdMap<int>;

    /// News to be sent, perhaps with a gift. Without an id or a date they get them from the mailbox.
    struct News {
        std::string Id;
        int64_t Date = -1;
        IdMap<int> Items;
        NewsMessageTexts Texts;
        std::string Link, Picture;
        /// The term of the notification that calls an absent player; empty for none.
        std::string NotificationLocale;
        /// Once this no longer holds, a letter that is still on its way doesn't come.
        std::string Requirement;
    };
    /// Items to be sent, with a word about them. Without an icon, the letter shows the first item.
    struct Gift {
        std::string Id;
        int64_t Date = -1;
        IdMap<int> Items;
        RewardMessageTexts Texts;
        std::string Icon;
        std::string NotificationLocale;
    };

    /// Something has come since the mailbox was last opened.
    bool HasNewMail = false;

    MailManager();
    ~MailManager() override;
    void Initialize(PlayerState& state) override;
    MailSources& Sources() const { return *_sources; }

    // Putting something into the mailbox, to be delivered after the delay

    void AddLocalMessage(News news, int64_t delay = 0);
    void AddLocalRewardMessage(Gift gift, int64_t delay = 0);
    void AddLocalRewardSceneObject(std::string_view so, int64_t delay = 0);
    void AddLocalRewardSceneObject(Own<StoredSceneObject> building, int64_t delay = 0);
    void AddLocalRewardWorker(Own<WorkerPreview> worker, int64_t delay = 0);
    void RemoveMessage(std::string_view id, MessageTypes type);

    /// Adds a preset, with its id, its date and perhaps a requirement. Its delay runs from the first time that the
    /// requirement held, through any restart. A gift that the player has taken is not added again.
    void AddPreset(Own<MailMessage> news);
    void AddPreset(Own<MailReward> gift);
    void ForgetPresets();
    /// To be called as the player gets on. Begins the delay of those presets whose requirement holds by now, and takes
    /// back the letters whose time is over.
    void CheckRequirements();

    // What is delivered: presets first, then local entries

    std::vector<MailReward*> GetRewards() const;
    std::vector<StoredSceneObject*> GetSORewards() const;
    std::vector<StoredWorker*> GetWorkers() const;
    std::vector<MailMessage*> GetMessages() const;
    /// Gifts and buildings that the player hasn't seen. Workers don't count.
    int GetRewardsCount() const;
    /// News that the player hasn't seen.
    int GetMessagesCount() const;
    bool HasNewMessages() const { return GetRewardsCount() + GetMessagesCount() > 0; }

    /// The number of local gifts, with those that are on their way.
    int StoredItemsCount() const { return int(_state->Local.StoredRewards.size()); }
    bool HasEverHadMail() const;
    /// The entries that are on their way, the earliest first.
    const std::vector<Ref<BaseMailMessage>>& GetDelayMessages() const { return _delayed; }

    bool HasSeen(std::string_view id, MailCacheTypes cacheType, MessageTypes type) const;
    bool HasRead(std::string_view id, MailCacheTypes cacheType, MessageTypes type) const;
    void SaveToSeen(const std::string& id, MailCacheTypes cacheType, MessageTypes type);
    void SaveToRead(const std::string& id, MailCacheTypes cacheType);

    // Taking something out

    /// Puts a gift into the storage, however full that is. The caller shows it. Empty if the gift is gone.
    std::optional<RewardObject> TryTakeMailReward(const std::string& id, MailCacheTypes cacheType);
    /// Does the same for all gifts at once, and gives their sum.
    RewardObject TakeAllReward();
    /// Does the same for the gift that comes with news. Empty if there is none, or if the player has taken it.
    std::optional<RewardObject> TryTakeMessageReward(const std::string& id, MailCacheTypes cacheType);
    /// Lets the player look for a place for a building, which stays in the mailbox until it stands. Empty if it is
    /// gone.
    std::optional<ActivateResult> TryBuildStoredObject(const std::string& id);
    /// Gives the new worker. Null if he is gone, or if `WorkerHire::CanHireByLimit` says that there is no bed for him.
    FarmWorker* TryHireWorker(const std::string& id);

    static Items ItemsOf(const std::vector<cfg::ItemPile>& piles);
    /// Leaves out items that the configuration doesn't know.
    static RewardObject ParseReward(const Items& items);
    static int GetSpaceNeed(const RewardObject& reward);

    // Calling the player

    void OpenMail();
    void HandleNewMail();
    void LookAtPostOffice();
    /// For some seconds, new mail doesn't turn the camera: the player has come to see something else.
    void LeaveCameraAlone();
    /// Delivers what fell due while the game was closed, and lets the rest wait on.
    void LoadDelayed();
    /// To be called when the server's letters have come. Calls the player if one of them is newer than those of his
    /// last visit.
    void CheckNewMailOnLoad();

    // Nothing calls this at present.

    static bool HasSpace(const RewardObject& reward);

private:
    template <class Entry>
    void Add(std::vector<Own<Entry>>& list, Own<Entry> entry, int64_t delay);
    void SchedulePreset(BaseMailMessage& preset);
    void StartPresetDelay(BaseMailMessage& preset);
    void HoldBack(BaseMailMessage& entry);
    void Deliver(BaseMailMessage& entry);
    void RecordDelivery(const BaseMailMessage& entry);
    void DeliverNextDue();
    BaseMailMessage* FindLocal(std::string_view id, MessageTypes type) const;
    std::vector<std::string>& ReceivedRewards(MailCacheTypes cacheType) const;
    Items TakeOut(MailReward& reward);

    MailState* _state = nullptr;
    Own<MailSources> _sources;
    std::vector<Own<MailMessage>> _presetMessages;
    std::vector<Own<MailReward>> _presetRewards;
    /// Presets whose requirement doesn't hold yet.
    std::vector<Ref<BaseMailMessage>> _conditionalPresets;
    std::vector<Ref<BaseMailMessage>> _delayed;
    Ref<StoredSceneObject> _beingPlaced;
    int64_t _lastMessageDate = -1;
    int64_t _leavesCameraUntil = 0;
    bool _isGameLoaded = false;
    bool _isLookPending = false;
};

}  // namespace game
