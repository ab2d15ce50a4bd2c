/*
 * Lists the week's games as cards and lets the player go to one or pay for it. A card only
 * displays its game and raises OnChosen; the window answers in Choose, where FairManager decides
 * what happens. Opening starts a half-second tick that runs ShowCards again, so whatever ShowCards
 * does must bear repeating on cards that already exist.
 */
#include "game/fair/windows/UIWindowSchedule.h"

#include <ranges>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Fair.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/fair/FairIcons.h"
#include "game/fair/FairManager.h"
#include "game/fair/windows/LadderStep.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/controls/lists/UIScrollRect.h"
#include "game/interface/display/UIHelper.h"

namespace game {

COMPONENT(ScheduleCard)
COMPONENT(ScheduleCardDisabled)
COMPONENT(UIWindowSchedule)

void ScheduleCard::Initialize() {
    UIBase::Initialize();
    // Both buttons raise the same event, since TryGoToGame settles whether the game is entered or
    // has to be paid for.
    for (UIButton* button : {_playButton, _buyButton})
        button->OnClick.Add(this, [this] { OnChosen.Raise(); });
}

const std::string& ScheduleCard::MiniGameId() const {
    return _miniGame->Name;
}

void ScheduleCard::SetContent(const cfg::FairGames* game) {
    // Must be set first: ShowDays and ShowPrice read the game from here, and MiniGameId has no
    // name to return before it.
    _miniGame = game;
    GetNode()->SetName("Card " + game->Name);
    _title->SetTerm(FairManager::TitleOf(game->Name));
    _preview->SetPicture(FairGameIcon(game->Name));
    _progress->ShowGame(game->Name);
    ShowDays();

    const bool isPlayable = FairManager::instance->IsGameActivated(game->Name);
    _playButton->Show(isPlayable);
    _buyButton->Show(!isPlayable);
    _offer->SetActive(!isPlayable);
    _preview->Greyscale = isPlayable ? 0 : 1;
    _preview->SetAlpha(isPlayable ? 1 : 0.7f);
    if (!isPlayable)
        ShowPrice();
}

void ScheduleCard::ShowDays() {
    const std::vector<const cfg::FairDays*> days = FairManager::GetDays(MiniGameId());
    for (size_t slot = 0; slot < _days.size(); ++slot) {
        // Cards are filled again and again, so a slot is switched off as well as on. With 2 days
        // and 3 slots the third is hidden; days beyond the last slot are not shown.
        _days[slot]->SetActive(slot < days.size());
        if (slot >= days.size())
            continue;
        _days[slot]->GetBelow<Text>()->SetTerm(fmt::format("Fair_Schedule_Days_{}", days[slot]->Num));
        // Today is recognized by address, so GetDays and CurrentDay have to refer to the same day
        // objects.
        _days[slot]->Find("Today")->SetActive(days[slot] == &FairManager::instance->CurrentDay());
    }
}

Node* ScheduleCard::GetTodayUi() const {
    for (const Node* day : _days) {
        // The slot itself is tested too, because ShowDays skips hidden slots and their mark may
        // still be on from earlier content.
        if (day->IsActive() && day->Find("Today")->IsActive())
            return day->Find("Today");
    }
    return nullptr;
}

void ScheduleCard::ShowPrice() {
    const bool isFree = FairManager::instance->IsFree(MiniGameId());
    _ticketReward->SetText(fmt::format("+{}", FairManager::GetBuyFutureGameReward().Count));
    // The price is read even if the game is free today and the figures are hidden below, so a game
    // on offer needs one in either case.
    _buyPrice->SetText(GroupDigits(_miniGame->Price->Count));
    _buyPriceIcon->SetPicture(GetIconPath(*_miniGame->Price->Item));
    SetShown(_buyPrice, !isFree);
    SetShown(_buyPriceIcon, !isFree);
    _buyFreeGroup->SetActive(isFree);
}

void UIWindowSchedule::Opened() {
    // Tickets may be bought meanwhile, and at midnight the week moves on.
    EventAggregator::instance->OnHalfSecondTick.Add(WhileOpen(), [this] { ShowCards(); });
}

void UIWindowSchedule::RefreshContent() {
    ShowCards();
    ShowCopies(*_disabledCardPrefab, *_cardsHolder, DB::instance->GameData.FairSettings().DisabledCardsCount);
    // Done here and not in ShowCards, or the tick would pull the list back while the player
    // scrolls.
    _scroll->SetScrolled(Vec2(0));
}

void UIWindowSchedule::ShowCards() {
    _ticketCount->SetText(GroupDigits(FairManager::Tickets()));
    // The number of cards before the call tells old from new: with 5 known and 7 returned, only
    // the last 2 get a handler. Otherwise each tick would add one more, and a single press would
    // choose the game several times.
    const size_t known = _cards.size();
    _cards = ShowCopies(*_cardPrefab, *_cardsHolder, FairManager::instance->GetSchedule());
    for (ScheduleCard* card : _cards | std::views::drop(known)) {
        card->OnChosen.Add(this, [this, card] { Choose(*card); });
    }
}

void UIWindowSchedule::Choose(const ScheduleCard& card) {
    const FairResult result = FairManager::instance->TryGoToGame(card.MiniGameId());
    if (result == FairResult::Done)
        return Close();
    // Results other than Done and CannotPay end here, with the window left open and no message
    // from it.
    if (result != FairResult::CannotPay)
        return;
    const cfg::Item* currency = FairManager::FindGame(card.MiniGameId())->Price->Item;
    const bool isSoft = currency == &InventoryManager::SoftCurrency();
    UIHelper::ShowNotEnoughResourcesUI();
    // The bank opens just for the soft and the hard currency; for another one the notice above has
    // to do.
    if (isSoft || currency == &InventoryManager::HardCurrency())
        UIHelper::ShowBank(isSoft, false, true, true, {}, PrevWindow::Fair);
}

ScheduleCard* UIWindowSchedule::GetCardByIndex(int index) const {
    return index >= 0 && index < std::ssize(_cards) ? _cards[index] : nullptr;
}

UIButton* UIWindowSchedule::GetTodayPlayButton() const {
    // The pointer from GetTodayUi serves as the condition: the first card with a mark on today is
    // taken.
    const auto today = std::ranges::find_if(_cards, &ScheduleCard::GetTodayUi);
    return today != _cards.end() ? (*today)->PlayButton() : nullptr;
}

void UIWindowSchedule::SetScrollEnabled(bool value) {
    _scroll->DragEnabled = value;
}

}  // namespace game
