#pragma once

#include <string>
#include <vector>

#include "game/interface/overlays/UIWindowBase.h"

namespace cfg {
struct FairGames;
}

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class LadderStep;
class UIButton;
class UIScrollRect;

/// One game of the week: its days, its next prize, and a button to play it or to buy it for today.
class ScheduleCard : public UIBase {
public:
    /// Either of its buttons was pressed.
    Event<> OnChosen;

    void SetContent(const cfg::FairGames* game);

    const std::string& MiniGameId() const;
    UIButton* PlayButton() const { return _playButton; }
    UIButton* BuyButton() const { return _buyButton; }
    Image* Preview() const { return _preview; }
    /// The mark on today's day; null if the game is not on today.
    Node* GetTodayUi() const;

private:
    void Initialize() override;
    void ShowDays();
    void ShowPrice();

    Ref<Image> _preview, _buyPriceIcon;
    Ref<UIButton> _playButton, _buyButton;
    Ref<Text> _title, _buyPrice, _ticketReward;
    Ref<Node> _offer, _buyFreeGroup;
    std::vector<Ref<Node>> _days;
    Ref<LadderStep> _progress;

    const cfg::FairGames* _miniGame = nullptr;

    BOOST_DESCRIBE_CLASS(ScheduleCard, (UIBase), (), (),
                         (_preview, _buyPriceIcon, _playButton, _buyButton, _title, _buyPrice, _ticketReward, _offer,
                          _buyFreeGroup, _days, _progress))
};

/// Keeps a place for a game to come.
class ScheduleCardDisabled : public UIBase {
    BOOST_DESCRIBE_CLASS(ScheduleCardDisabled, (UIBase), (), (), ())
};

/// The fair's week: a card for each game, today's first.
class UIWindowSchedule : public UIWindowBase {
public:
    PrevWindow AsSource() const override { return PrevWindow::Fair; }

    void RefreshContent();

    // For lessons. The first two are null if there is no such card.

    ScheduleCard* GetCardByIndex(int index) const;
    UIButton* GetTodayPlayButton() const;
    void SetScrollEnabled(bool value);

private:
    void Opened() override;
    void ShowCards();
    void Choose(const ScheduleCard& card);

    Ref<UIScrollRect> _scroll;
    Ref<Node> _cardsHolder;
    Ref<ScheduleCard> _cardPrefab;
    Ref<ScheduleCardDisabled> _disabledCardPrefab;
    Ref<Text> _ticketCount;

    std::vector<ScheduleCard*> _cards;

    BOOST_DESCRIBE_CLASS(UIWindowSchedule, (UIWindowBase), (), (),
                         (_scroll, _cardsHolder, _cardPrefab, _disabledCardPrefab, _ticketCount))
};

}  // namespace game
