#pragma once

#include <optional>
#include <vector>

#include "game/core/time/TimeUtils.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class LadderStep;
class UIButton;
class UITextPopup;

/// The booth of the current game: tickets and tokens, the step of its ladder, and the start.
class UIWindowFair : public UIWindowBase {
public:
    PrevWindow AsSource() const override { return PrevWindow::Fair; }
    bool HavePages() const override { return true; }
    /// The template that hangs in a game's booth.
    static std::string PosterPath(std::string_view game) { return "UI/Fair/Posters/" + std::string(game); }

    void RefreshContent();
    /// After a run: its score flies into the bar. If it reached a step, `token` is the kind of the last one's prize,
    /// which then flies to its counter.
    void StartProgressAnimation(std::optional<int> token);

    // For lessons to point at

    Node* TokenBack() const { return _tokenBack; }
    LadderStep* Progress() const { return _progress; }
    UIButton* ButtonTicket() const { return _buttonTicket; }
    UIButton* ButtonStart() const { return _buttonStart; }
    UIComponentBase* ButtonClose() const { return _closeButton; }

    // Nothing calls these at present.

    UIButton* ButtonProgress() const { return _buttonProgress; }
    Text* TicketCount() const { return _ticketCount; }
    const std::vector<Ref<UIButton>>& TokenButtons() const { return _buttonsToken; }

private:
    void Initialize() override;
    void Opened() override;
    bool IsMisscliked() const override { return !_clickBlocker->IsActive() && UIWindowBase::IsMisscliked(); }

    void ShowTimerAndTickets();
    void ShowTokens(int kind, int count);
    Routine Climb(std::optional<int> token);
    void HandleStartClicked();
    void HandleBasketClicked();

    Ref<Text> _title, _progressTimer, _ticketPrice, _ticketCount;
    Ref<Node> _booth, _tokenBack, _clickBlocker;
    Ref<LadderStep> _progress;
    Ref<UIButton> _buttonStart, _buttonSchedule, _buttonTicket, _buttonProgress, _buttonBasket;
    std::vector<Ref<UIButton>> _buttonsToken;
    Ref<UITextPopup> _tooltip;
    Ref<Image> _flyItem;
    float _textAnimDuration = 1;

    RunningRoutine _climb;
    DateTime _shownDay;

    BOOST_DESCRIBE_CLASS(UIWindowFair, (UIWindowBase), (), (),
                         (_title, _progressTimer, _ticketPrice, _ticketCount, _booth, _tokenBack, _clickBlocker,
                          _progress, _buttonStart, _buttonSchedule, _buttonTicket, _buttonProgress, _buttonBasket,
                          _buttonsToken, _tooltip, _flyItem, _textAnimDuration))
};

}  // namespace game
