#pragma once

#include <optional>

#include "game/core/BaseManager.h"
#include "game/economy/rewards/RewardObject.h"
#include "game/interface/overlays/PrevWindow.h"

namespace game {

struct RateState;
struct RequestState;
class SceneObjectBase;

/// Asks the player, once, to rate the game: when he has come far enough in one of five ways. The server says what
/// either answer is rewarded with.
class RateManager : public BaseManager<RateManager> {
public:
    void Initialize(PlayerState& state) override;

    /// Asks the server what the answers are rewarded with.
    void LoadRewards();
    /// The address of the game's page in the store, or of a page on the content server that stands in for it. Empty if
    /// there is none.
    static std::string StoreLink();
    /// Asks the question as soon as the screen is free.
    void ShowRateOffer(PrevWindow source);

private:
    void Subscribe();
    void Trigger(bool isReached, PrevWindow source);
    void HandleEvolved(const SceneObjectBase& object);
    void HandleRequestCompleted(const RequestState& request);
    void ReadRewards(const std::string& json);
    void HandleRateClick();
    void HandleCancelClick();

    RateState* _state = nullptr;
    Own<Object> _watching;  // owns the five triggers
    std::optional<RewardObject> _skipReward, _rateReward;
};

}  // namespace game
