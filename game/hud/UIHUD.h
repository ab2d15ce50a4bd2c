#pragma once

#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "game/core/EventPayloads.h"
#include "game/interface/UIBase.h"

namespace engine {
class Animator;
class Canvas;
}  // namespace engine

namespace game {

class BoostCountPanel;
class CityRatingCountPanel;
class CoinsCountPanel;
class EditModePanel;
class ExperienceCountPanel;
class LeaderboardButton;
class UIBigRequestAnimItem;
class UIButton;
class UIDailyProgressNotify;
class UIInventoryBar;
class UIJournalProgressNotify;
class UINarrativeBar;
class UINotify;
class UIRequestMarkers;
enum class HUDGroups;

/// The counters and buttons at the screen's edges: `UIManager::instance->HUD`. They give way to whatever opens, and
/// come back when all is closed. It keeps nothing of the game's state, and redraws itself from the hub's news.
///
/// What each button does, when it shows and what its badge says is in the tables of HudButtons.cpp.
class UIHUD : public UIBase {
public:
    // Its parts, for flights and pointing hands

    game::CoinsCountPanel* CoinsCountPanel() const { return _coinsCountPanel; }
    game::BoostCountPanel* BoostCountPanel() const { return _boostCountPanel; }
    game::ExperienceCountPanel* ExperienceCountPanel() const { return _experienceCountPanel; }
    game::CityRatingCountPanel* CityRatingCountPanel() const { return _cityRatingCountPanel; }
    game::EditModePanel* EditModePanel() const { return _editModePanel; }
    UIInventoryBar* InventoryBar() const { return _inventoryBar; }
    UINarrativeBar* NarrativeBar() const { return _narrativeBar; }
    /// Where goods land. Currencies land on their counter's icon.
    Node* DropPoint() const;
    UIButton* ButtonShop() const { return _buttonShop; }
    UIButton* ButtonWorkers() const { return _buttonWorkers; }
    UIButton* ButtonJournal() const { return _buttonJournal; }
    UIButton* ButtonDailyQuest() const { return _buttonDailyQuest; }
    UIButton* ButtonRequests() const { return _buttonRequests; }
    UIButton* ButtonStorage() const { return _buttonStorage; }
    UIButton* ButtonSettings() const { return _buttonSettings; }
    UIButton* ButtonSales() const { return _buttonSales; }
    UIButton* ButtonMail() const { return _buttonMail; }
    LeaderboardButton* ButtonLeaderboard() const;
    UIButton* ButtonMiniGame() const { return _buttonMinigame; }
    UIButton* EditModeButton() const { return _editModeButton; }

    // Buttons and badges

    /// Whether clicks are answered. The game buttons are all but the one that ends the editing.
    void SubscribeGameButtons() { _gameButtonsSubscribed = true; }
    void UnsubscribeGameButtons() { _gameButtonsSubscribed = false; }
    void SubscribeEditModeButtons() { _editButtonsSubscribed = true; }
    void UnsubscribeEditModeButtons() { _editButtonsSubscribed = false; }
    void SubscribeAllButtons() { _gameButtonsSubscribed = _editButtonsSubscribed = true; }
    void UnSubscribeAllButtons() { _gameButtonsSubscribed = _editButtonsSubscribed = false; }
    /// For a feature that has just opened.
    void UpdateButtonsVisibility();
    /// They also follow by themselves, within a second at the latest.
    void UpdateBadges();
    /// For lessons: of the main counters and buttons, only these show until `EnableAllElements`.
    void EnableElementsExclusive(std::span<Node* const> group);
    void EnableAllElements();
    /// The next click on the journal opens this quest.
    void SetQuestTarget(Ref<QuestItemBase> quest) { _targetQuest = std::move(quest); }
    /// The notes that pop out of these two buttons.
    UIJournalProgressNotify* JournalProgressNotify() const { return _journalProgressNotify; }
    UIDailyProgressNotify* DailyProgressNotify() const { return _dailyProgressNotify; }

    void PresentJournal();
    void PresentDaily();
    void ShowJournalShineVFX();
    void HideJournalShineVFX();
    void HideDailyShineVFX();

    // Giving way. Top right are the counters that may stay above a window, top left is all else along the top.

    /// As far as the overlay asks. It does so by itself when one opens.
    void GiveWayTo(UIOverlayBase* overlay);
    /// As far as what is open, playing or being edited lets it. It does so by itself when an overlay closes.
    void ComeBack();
    void ShowHUDElementsAnimated();
    void HideHUDElementsAnimated(bool instantCounters);
    void HideHUDElementsAnimatedWithoutTopRight();
    /// Does nothing while a lesson holds the top.
    void SetTopPanelVisibilityAnimated(bool visible, bool instantCounters);
    /// With the buttons at the sides, which go at once.
    void SetBottomPartVisibilityAnimated(bool visible);
    void SetLeftPanelVisibilityAnimated(bool visible);
    void SetRightPanelVisibilityAnimated(bool visible);
    void SetTopLeftVisibilityAnimated(bool visible);
    void SetTopRightVisibilityAnimated(bool visible);
    void SetBottomLeftVisibilityAnimated(bool visible);
    void SetBottomRightVisibilityAnimated(bool visible);
    /// With the button that ends the editing.
    void SetMultipleEditPanelVisibilityAnimated(bool visible);
    /// One button grows or shrinks in its place.
    void SetButtonVisibilityAnimated(UIButton* button, bool visible);
    /// The settings button fades in or out in a second.
    void SetTopLeftVisibilityFadeAnimated(bool visible);
    /// These hide at once.
    void DropButtonImmediately(UIButton* button);
    void DisableBottomPanel();
    void DropBottomPanelImmediately();
    void DisableTopPanel();
    void DisableCounters();
    /// Whether the counters are also drawn before the dimming behind a popup, or only before a window's.
    void SetCurrencyPanelsVisibilityByHider(bool visible);

private:
    using PanelGroup = std::vector<Ref<Animator>>;
    struct ButtonRule {
        UIButton* Button;
        std::function<void()> Click;
        /// Always, without one.
        bool (*IsVisible)() = nullptr;
    };

    void Initialize() override;
    void Appear();
    void UpdateEditUi(GameMode mode);
    void UpdateEditPanel();

    /// Tells the flights where the counters are.
    void InitializeFlights();
    void InitializeButtons();
    std::vector<ButtonRule> ButtonRules();
    void UpdateBadgesSoon();
    void ShowHUDGroup(HUDGroups group);
    std::vector<Node*> LessonElements() const;

    Ref<UIButton> _buttonSettings, _buttonShop, _buttonWorkers, _buttonJournal, _buttonDailyQuest, _buttonStorage,
        _buttonExp, _buttonFriends, _buttonRequests, _buttonSales, _buttonMinigame, _buttonMail, _editModeButton,
        _editModeCloseButton, _buttonPortrait;
    Ref<LeaderboardButton> _buttonLeaderboard;
    Ref<UINotify> ShopNotify, RequestsNotify, BigRequestNotify, _minigameNotify, _journalNotify, _dailyNotify,
        _mailNotify, _boostNotify;
    Ref<UIJournalProgressNotify> _journalProgressNotify;
    Ref<UIDailyProgressNotify> _dailyProgressNotify;
    Ref<UIRequestMarkers> _requestMarkers;
    Ref<UIBigRequestAnimItem> _bigRequestAnimItem;
    Ref<game::CoinsCountPanel> _coinsCountPanel;
    Ref<game::BoostCountPanel> _boostCountPanel;
    Ref<game::ExperienceCountPanel> _experienceCountPanel;
    Ref<game::CityRatingCountPanel> _cityRatingCountPanel;
    Ref<UIInventoryBar> _inventoryBar;
    Ref<game::EditModePanel> _editModePanel;
    Ref<UINarrativeBar> _narrativeBar;
    Ref<Node> _editModeLabel;
    Ref<Canvas> _currencyElementsGroup;
    PanelGroup _leftSidePanels, _rightSidePanels, _topLeftPanels, _topRightPanels, _bottomLeftSide, _bottomRightSide,
        _multipleEditModePanels;

    Ref<QuestItemBase> _targetQuest;
    /// What a lesson has switched off.
    std::vector<Node*> _withheld;
    PendingCall _badgeUpdate;
    RunningTween _settingsFade;
    bool _gameButtonsSubscribed = true;
    bool _editButtonsSubscribed = true;

    BOOST_DESCRIBE_CLASS(UIHUD, (UIBase), (), (),
                         (_journalProgressNotify, _dailyProgressNotify, _buttonSettings, _buttonShop, _buttonWorkers,
                          _buttonJournal, _buttonDailyQuest, _buttonStorage, _buttonExp, _buttonFriends,
                          _buttonLeaderboard, _buttonRequests, _buttonSales, _buttonMinigame, _buttonMail,
                          _editModeButton, _editModeCloseButton, _buttonPortrait, ShopNotify, RequestsNotify,
                          BigRequestNotify, _minigameNotify, _journalNotify, _dailyNotify, _mailNotify, _boostNotify,
                          _coinsCountPanel, _boostCountPanel, _experienceCountPanel, _cityRatingCountPanel,
                          _inventoryBar, _editModePanel, _narrativeBar, _editModeLabel, _currencyElementsGroup,
                          _leftSidePanels, _rightSidePanels, _topLeftPanels, _topRightPanels, _bottomLeftSide,
                          _bottomRightSide, _multipleEditModePanels, _requestMarkers, _bigRequestAnimItem))
};

}  // namespace game
