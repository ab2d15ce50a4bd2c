#pragma once

#include "game/community/cleanup/CleanObjectsController.h"
#include "game/community/leaderboards/ILeaderBoardController.h"

namespace game {

/// Scores for each thing of the clean-up event that has been seen to. A board whose subtype has no such things in the
/// configuration never gets into progress.
class LeaderboardControllerClean : public ILeaderBoardController {
public:
    explicit LeaderboardControllerClean(CleanObjectsState& state) : _state(state) {}

    void Init(const std::string& lbId, const std::string& subtype, Callback<int> onGetPoints,
              Callback<> onInitComplete) override;
    void TearDown() override;

    std::vector<Ref<CleanObjectVisual>> GetCleanObjects() const;

private:
    void BeginOnceTheFarmStands();

    CleanObjectsState& _state;
    Own<CleanObjectsController> _cleanObjectsController;
    Callback<int> _onGetPoints;
    Callback<> _onInitComplete;
};

}  // namespace game
