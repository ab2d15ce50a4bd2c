/*
 * Shows the current fair game, starts it for tickets, and plays the climb of the score after a
 * run. RefreshContent sets the window to the manager's present values and stops a running climb,
 * so StartProgressAnimation has to come after it. While the window is open, a half-second tick
 * renews timer and tickets, and refreshes the whole content when the day has changed. A start goes
 * through the ticket check, then the ticket's flight, and only then FairManager::Start, whose
 * result closes the window or unlocks it.
 */
#include "game/fair/windows/UIWindowFair.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/Fair.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/spending/MissingItems.h"
#include "game/fair/FairIcons.h"
#include "game/fair/FairManager.h"
#include "game/fair/minigame/MiniGameData.h"
#include "game/fair/windows/LadderStep.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/tooltips/TextTooltips.h"
#include "game/player/state/FairState.h"

namespace game {

COMPONENT(UIWindowFair)

void UIWindowFair::Initialize() {
    UIWindowBase::Initialize();
    _buttonStart->OnClick.Add(this, &UIWindowFair::HandleStartClicked);
    _buttonSchedule->OnClick.Add(this, [this] {
        Close();
        FairManager::instance->OpenSchedule();
    });

    const auto explain = [this](UIButton* button, const std::string& title, const std::string& description) {
        // Copies the button and both texts, since the parameters of explain are gone by the time
        // of a click.
        button->OnClick.Add(this, [=, this] { _tooltip->Show(button, title, description); });
    };
    explain(_buttonTicket, InventoryManager::FairTicket().Name, InventoryManager::FairTicket().Description);
    explain(_buttonProgress, "Items_FairScore_title", "Items_FairScore_description");
    for (int kind = 0; kind < FairTokenKinds; ++kind)
        explain(_buttonsToken.at(kind), FairManager::TokenItem(kind).Name, FairManager::TokenItem(kind).Description);
    _buttonBasket->OnClick.Add(this, &UIWindowFair::HandleBasketClicked);
}

void UIWindowFair::Opened() {
    // A successful start closes the window with the blocker still on, so it has to be cleared on
    // the next opening.
    _clickBlocker->SetActive(false);
    _tooltip->Hide();
    ShowTimerAndTickets();
    EventAggregator::instance->OnHalfSecondTick.Add(WhileOpen(), [this] {
        // A new day may have reset the ladder.
        if (_shownDay != FairManager::instance->DayEnd())
            RefreshContent();
        ShowTimerAndTickets();
    });
    EventAggregator::instance->HandleWindowPageOpen(this, FairManager::instance->CurrentGameId());
}

void UIWindowFair::RefreshContent() {
    const std::string& game = FairManager::instance->CurrentGameId();
    // A climb left running would later write its own scores and token counts over the fresh ones.
    _climb.Stop();
    // The tick in Opened compares against this day; without it, the content would be refreshed
    // every half second.
    _shownDay = FairManager::instance->DayEnd();
    _title->SetTerm(FairManager::TitleOf(game));
    _booth->DestroyChildren();
    Instantiate(PosterPath(game), _booth);
    _ticketPrice->SetText(GroupDigits(FairManager::GamePrice()));
    _progress->ShowGame(game);
    for (int kind = 0; kind < FairTokenKinds; ++kind)
        ShowTokens(kind, FairManager::Tokens(kind));
}

void UIWindowFair::ShowTimerAndTickets() {
    const FairManager& fair = *FairManager::instance;
    if (fair.CurrentDay().Reset)
        _progressTimer->SetTerm("Fair_last_day");
    else
        _progressTimer->SetTerm("Fair_ResetTimer", {TimeUtils::GetTimeCaption(fair.ResetTimer().Remaining())});
    _ticketCount->SetText(GroupDigits(FairManager::Tickets()));
}

void UIWindowFair::ShowTokens(int kind, int count) {
    _buttonsToken[kind]->SetText(GroupDigits(count));
}

void UIWindowFair::StartProgressAnimation(std::optional<int> token) {
    // A component's routine would not run, since the window still waits for its turn and is inactive.
    _climb = StartRoutine(static_cast<const Object*>(this), Climb(token));
}

Routine UIWindowFair::Climb(std::optional<int> token) {
    constexpr float TimeToOpen = 0.35f;
    const FairManager& fair = *FairManager::instance;
    const cfg::FairDaySettings* next = fair.GetCurrentDayRewards();
    // After a step was reached, the manager already points to the one after it, so the bar must
    // first show the previous step. Without a token the current step is still the goal.
    const cfg::FairDaySettings* step = token ? fair.GetCurrentDayPrevRewards() : next;
    const int score = fair.GetGameScore(fair.CurrentGameId()).Score;
    // Leaves the content as it is when there is no step to show, or when the run added nothing to
    // the score.
    if (!step || (!token && score == fair.PrevScore()))
        co_return;

    _progress->Show(step, fair.PrevScore());
    // The manager's count already includes the prize, so it is held back until its icon lands:
    // with 12 tokens and a prize of 5, the counter shows 7 for now.
    if (token)
        ShowTokens(*token, FairManager::Tokens(*token) - step->TokenCount);
    // The window may still be waiting for its turn; the flight must not start unseen, nor during
    // the opening time that follows.
    co_await Until([this] { return IsShowing(); });
    co_await Seconds(TimeToOpen);

    FlyIcon(this, *_flyItem, "Signs/cup", _buttonStart->GetNode()->Position(), _progress->GetNode()->Position());
    co_await Seconds(IconFlightSeconds);
    SoundEngine::PlaySound("resource_flying");
    // With a token the bar only fills up to the reached step here; the present score follows on
    // the next step's bar. From 80 with a step at 100, it runs from 80 to 100.
    _progress->CountTo(token ? step->Score : score, _textAnimDuration);
    if (!token)
        co_return;
    co_await Seconds(_textAnimDuration);

    Node* counter = _buttonsToken.at(*token)->GetNode();
    SoundEngine::PlaySound("reward");
    FlyIcon(this, *_flyItem, FairTokenIcon(*token), _buttonBasket->GetNode()->Position(), counter->Position());
    co_await Seconds(IconFlightSeconds);
    ShowTokens(*token, FairManager::Tokens(*token));
    BumpUp(this, counter);
    // The next step's bar starts empty and counts up to the present score. After the last step
    // there is no next one: the bar is full and shows the score at once, so the count below has
    // nowhere to go.
    _progress->Show(next, next ? 0 : score);
    _progress->CountTo(score, _textAnimDuration);
}

void UIWindowFair::HandleStartClicked() {
    const cfg::Item& ticket = InventoryManager::FairTicket();
    _tooltip->Hide();
    if (FairManager::Tickets() < FairManager::GamePrice()) {
        // Overnight another game may take the place of the one that the player meant.
        const auto startSameGame = [this, game = FairManager::instance->CurrentGameId()] {
            // The retry goes through the whole handler again, so tickets and price are compared
            // anew.
            if (FairManager::instance->CurrentGameId() == game)
                HandleStartClicked();
        };
        return OfferMissing(std::vector<ItemPileState>{{ticket.Id, FairManager::GamePrice()}},
                            {.Type = ResourceType::FairTicket,
                             .From = PrevWindow::Fair,
                             .Retry = {WhileOpen(), startSameGame},
                             .RetryOnlyIfBought = true,
                             .WithBubble = false});
    }
    // Stays on during the flight, because Start is called only when the icon lands and a second
    // press would launch another one. It also makes IsMisscliked answer false meanwhile.
    _clickBlocker->SetActive(true);
    SoundEngine::PlaySound("resource_flying");
    FlyIcon(WhileOpen(), *_flyItem, GetIconPath(ticket), _buttonTicket->GetNode()->Position(),
            _ticketPrice->GetNode()->Position(), [this] {
                if (FairManager::instance->Start() == FairResult::Done)
                    Close();
                else
                    _clickBlocker->SetActive(false);
            });
}

void UIWindowFair::HandleBasketClicked() {
    // Once the ladder has no step left there is no prize to describe, and the click does nothing.
    if (const cfg::FairDaySettings* step = FairManager::instance->GetCurrentDayRewards()) {
        _tooltip->Show(_buttonBasket, "Fair_Rewards_title", "Fair_Rewards_description", {},
                       {GroupDigits(step->TokenCount), LocalizationEngine::GetTerm(step->TokenType->Name)});
    }
}

}  // namespace game
