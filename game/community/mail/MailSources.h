#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "game/Game.h"

namespace cfg {
struct UserProgressMessage;
}

namespace game {

struct ActivityState;
struct IncomeInfo;
struct MailState;
struct PresetInfo;

/// Fills the mailbox: writes the letters for what the player achieves, and fetches the server's, which are presets for
/// everybody and incomes for this player.
class MailSources : public Object {
public:
    static constexpr std::string_view IncomeTypeItems = "item", IncomeTypeMail = "mail",
                                      IncomeTypeBuilding = "building", IncomeTypeLeaderboard = "leaderboard";

    MailSources(MailState& state, const ActivityState& activity);

    /// From now on until the game ends, letters come by themselves. The second call does nothing.
    void Load();
    void LoadMailPresets();
    /// Calls `onLoaded` once for each income that is new.
    void LoadIncomes(Callback<> onLoaded = {});
    /// Sends what is due for the player's progress, for days in a row, and after an absence.
    void CheckPlayerProgress();
    /// Sends a letter for the player's progress. False if it was sent before.
    bool TrySendProgress(const cfg::UserProgressMessage& message);

private:
    void HandleGameLoaded();
    void TryStartTutorial();
    /// Sends all letters that are due for the player's progress. Others may have waited for it, or come too late now.
    void TrySendProgress();
    static void SendProgress(const cfg::UserProgressMessage& message);
    void ReceiveIncomes(const std::vector<IncomeInfo>& incomes, const Callback<>& onLoaded);

    MailState& _state;
    const ActivityState& _activity;
    std::vector<const cfg::UserProgressMessage*> _progressMails, _activityMails;
    bool _isLoaded = false;
};

}  // namespace game
