#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/core/time/TimeUtils.h"
#include "game/economy/rewards/RewardObject.h"

namespace cfg {
struct ComplexReward;
struct FreeBankOptions;
}  // namespace cfg

namespace game {

struct RewardManagerState;

/// Gives bundles of goods and lets them fly to their counters, and keeps the bank's gifts of the day. What is given is
/// the player's at once, whatever becomes of its flight.
class RewardManager : public BaseManager<RewardManager> {
public:
    using Piles = std::vector<ItemPileState>;

    void Initialize(PlayerState& state) override;

    /// Gives the reward: items go into the storage, however full it is, heroes join, and buildings come by mail.
    void AddReward(const RewardObject& reward, CurrencySource sourceType, const std::string& sourceId = "");
    /// Gives the reward, and lets the player unpack it from a gift box.
    void GiveInBox(const RewardObject& reward, CurrencySource sourceType, const std::string& sourceId = "");
    /// Gives all of the items, or none if they don't fit into the storage.
    static bool TryGiveItems(const Piles& items, CurrencySource sourceType, const std::string& sourceId = "");
    /// Pays for a job that is done, if the storage has room for all of the items. Whoever has paid to end the job at
    /// once gets them in any case.
    static bool TryPayForJob(const Piles& items, bool wasSpedUp, CurrencySource sourceType,
                             const std::string& sourceId);
    /// Puts a pile into the storage. Its counter shows it only when a flight lands.
    static void AddItemToInventory(const ItemPileState& pile);

    /// Gives the reward, which flies from a place on the canvas to the counters.
    void GiveRewardFromBubble(Piles reward, Vec3 position, bool playSound, float perItemDelay,
                              CurrencySource sourceType, const std::string& sourceId = "");
    /// How a reward flies.
    struct Flight {
        Vec3 From{0};
        bool FromCanvas = true;
        /// False lets only those things fly that have a counter.
        bool HasItems = true;
        float PerItemDelay = 0;
    };
    void GiveRewardWithoutWindow(const RewardObject& reward, const Flight& flight, float animationDelay,
                                 CurrencySource sourceType, const std::string& sourceId = "");
    static void ShowAnimatedResources(const RewardObject& reward, const Flight& flight);
    /// Shows what the player was given without a tap, because its occasion has ended: now, or when he gets the farm.
    void ShowGivenUnasked(const Piles& given);

    static Piles GetComplexRewardList(const cfg::ComplexReward& complex);
    static int GetCityRating(const cfg::SceneObject& object);
    /// What the player gets for finishing the object. An upgrade gives only the rating that it adds to the building.
    static Piles BuildingReward(const cfg::SceneObject& object);

    // The bank's free gifts: each can be taken once on each of the server's days.

    /// The id under which the day of a gift is kept: gifts of one group share it.
    static std::string GetOptionTimeId(std::string_view optionId);
    DateTime FreeTimestamp(std::string_view optionId) const;
    bool FreeRewardTaken(std::string_view optionId) const { return FreeRewardTakenTimerId(GetOptionTimeId(optionId)); }
    bool FreeRewardTakenTimerId(std::string_view timeId) const;
    /// Gives a gift and returns it, for a flight to the counters. Empty if it was taken today.
    Piles RedeemFreeOption(std::string_view optionId);
    void ResetFreeOption(std::string_view optionId);
    void OptionSeen(std::string_view optionId);
    std::vector<const cfg::FreeBankOptions*> GetAvailableOptions(bool includeTaken) const;
    bool HasNewFreeOptions() const;

    // Nothing calls this at present.

    static RewardObject GetComplexReward(const cfg::ComplexReward& complex) {
        return RewardObject(GetComplexRewardList(complex));
    }

private:
    RewardManagerState* _state = nullptr;
};

}  // namespace game
