#pragma once

#include "game/community/cleanup/CleanObjectsController.h"
#include "game/community/leaderboards/ILeaderBoardController.h"

namespace game {

/// Scores for each neglected thing that the player has had seen to. If the configuration has no such things for the
/// board's subtype, the board never gets into progress.
class LeaderboardControllerClean : public ILeaderBoardController {
public:
    explicit LeaderboardControllerClean(CleanObjectsState& state) : _state(state) {}

    void Init(const std::string& lbId, const std::string& subtype, Callback<int> onGetPoints,
              Callback<> onInitComplete) override;
    void TearDown() override;

    std::vector<Ref<CleanObjectVisual>> GetCleanObjects() const;

    /// Gives the rewards of all things that a hero was sent to, as the week ends. That he is still at work makes no
    /// difference: the player has paid for it.
    static void PayForHeroes(const CleanObjectsState& state, std::string_view subtype);

private:
    void BeginOnceTheFarmStands();

    CleanObjectsState& _state;
    Own<CleanObjectsController> _cleanObjectsController;
    Callback<int> _onGetPoints;
    Callback<> _onInitComplete;
};

}  // namespace game
