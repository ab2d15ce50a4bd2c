#pragma once

#include <functional>
#include <span>
#include <vector>

#include "engine/motion/Tween.h"
#include "game/hud/HudPanels.h"

namespace game {

class LeaderboardButton;
class QuestItemBase;
class UIBigRequestAnimItem;
class UIButton;
class UIDailyProgressNotify;
class UIJournalProgressNotify;
class UINotify;
class UIRequestMarkers;
enum class HUDGroups;

/// The buttons of the heads-up display, with their badges. What each button does, when it shows and what its badge says
/// is in the tables of HudButtons.cpp.
class HudButtons : public HudPanels {
public:
    // The buttons, for lessons and finders that point at them

    UIButton* ButtonShop() const { return _buttonShop; }
    UIButton* ButtonWorkers() const { return _buttonWorkers; }
    UIButton* ButtonJournal() const { return _buttonJournal; }
    UIButton* ButtonDailyQuest() const { return _buttonDailyQuest; }
    UIButton* ButtonRequests() const { return _buttonRequests; }
    UIButton* ButtonStorage() const { return _buttonStorage; }
    UIButton* ButtonSettings() const { return _buttonSettings; }
    UIButton* ButtonMail() const { return _buttonMail; }
    LeaderboardButton* ButtonLeaderboard() const;
    UIButton* ButtonMiniGame() const { return _buttonMinigame; }
    /// The notes that pop out of the journal's button and of the daily quest's.
    UIJournalProgressNotify* JournalProgressNotify() const { return _journalProgressNotify; }
    UIDailyProgressNotify* DailyProgressNotify() const { return _dailyProgressNotify; }

    /// Shows the buttons of all features that are open now.
    void UpdateButtonsVisibility();
    /// Draws all badges anew. They also follow by themselves, within a second at the latest.
    void UpdateBadges();
    /// For lessons: of the main counters and buttons, only these show until `EnableAllElements`.
    void EnableElementsExclusive(std::span<Node* const> group);
    void EnableAllElements();
    /// The next click on the journal's button opens this quest.
    void SetQuestTarget(Ref<QuestItemBase> quest);

    // Introducing the buttons of the journal and of the daily quest

    void PresentJournal();
    void PresentDaily();
    void ShowJournalShineVFX();
    void HideJournalShineVFX();
    void HideDailyShineVFX();

    // Whether clicks are answered. The game buttons are all but the one that ends the editing.

    void SubscribeGameButtons() { _gameButtonsSubscribed = true; }
    void UnsubscribeGameButtons() { _gameButtonsSubscribed = false; }
    void SubscribeAllButtons() { _gameButtonsSubscribed = _editButtonsSubscribed = true; }
    void UnSubscribeAllButtons() { _gameButtonsSubscribed = _editButtonsSubscribed = false; }

    // Nothing calls these at present.

    /// The button grows or shrinks in its place.
    void SetButtonVisibilityAnimated(UIButton* button, bool visible);
    void DropButtonImmediately(UIButton* button);
    /// The settings button fades in or out within a second.
    void SetTopLeftVisibilityFadeAnimated(bool visible);
    UIButton* ButtonSales() const { return _buttonSales; }
    UIButton* EditModeButton() const { return _editModeButton; }
    void SubscribeEditModeButtons() { _editButtonsSubscribed = true; }
    void UnsubscribeEditModeButtons() { _editButtonsSubscribed = false; }

protected:
    void Initialize() override;

    Ref<UIButton> _editModeCloseButton;

private:
    struct ButtonRule {
        UIButton* Button;
        std::function<void()> Click;
        /// Without a condition, the button shows whenever no lesson withholds it.
        bool (*IsVisible)() = nullptr;
    };

    std::vector<ButtonRule> ButtonRules();
    void UpdateBadgesSoon();
    void ShowHUDGroup(HUDGroups group);
    std::vector<Node*> LessonElements();

    Ref<UIButton> _buttonSettings, _buttonShop, _buttonWorkers, _buttonJournal, _buttonDailyQuest, _buttonStorage,
        _buttonExp, _buttonFriends, _buttonRequests, _buttonSales, _buttonMinigame, _buttonMail, _editModeButton,
        _buttonPortrait;
    Ref<LeaderboardButton> _buttonLeaderboard;
    Ref<UINotify> ShopNotify, RequestsNotify, BigRequestNotify, _minigameNotify, _journalNotify, _dailyNotify,
        _mailNotify, _boostNotify;
    Ref<UIJournalProgressNotify> _journalProgressNotify;
    Ref<UIDailyProgressNotify> _dailyProgressNotify;
    Ref<UIRequestMarkers> _requestMarkers;
    Ref<UIBigRequestAnimItem> _bigRequestAnimItem;

    Ref<QuestItemBase> _targetQuest;
    /// What a lesson has switched off.
    std::vector<Node*> _withheld;
    PendingCall _badgeUpdate;
    RunningTween _settingsFade;
    bool _gameButtonsSubscribed = true;
    bool _editButtonsSubscribed = true;

    BOOST_DESCRIBE_CLASS(HudButtons, (HudPanels), (), (_editModeCloseButton),
                         (_buttonSettings, _buttonShop, _buttonWorkers, _buttonJournal, _buttonDailyQuest,
                          _buttonStorage, _buttonExp, _buttonFriends, _buttonRequests, _buttonSales, _buttonMinigame,
                          _buttonMail, _editModeButton, _buttonPortrait, _buttonLeaderboard, ShopNotify, RequestsNotify,
                          BigRequestNotify, _minigameNotify, _journalNotify, _dailyNotify, _mailNotify, _boostNotify,
                          _journalProgressNotify, _dailyProgressNotify, _requestMarkers, _bigRequestAnimItem))
};

}  // namespace game
