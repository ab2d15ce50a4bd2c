#pragma once

#include <optional>

#include "engine/core/Callback.h"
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

    /// The callback comes with the server's answer, whether or not that holds rewards.
    void LoadRewards(Callback<> callback = {});
    /// The game's page in the store, or the one that the content server has for it. Empty without any.
    static std::string StoreLink();
    /// As soon as the screen is free.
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
