/*
 * Holds what the fair games share: the tally of resources, the pause, and paying to play on.
 * `Begin` prepares the run; later `BeginPlay` lifts the pause, and `PlayOnRequest` pays for what
 * `OfferPlayOn` has put up.
 */
#include "game/fair/minigame/MiniGameBase.h"

#include "engine/core/Errors.h"
#include "engine/scene/Node.h"
#include "game/fair/FairManager.h"
#include "game/fair/minigame/MiniGameScreens.h"

namespace game {

void MiniGameBase::Begin(const InputData& input) {
    _screens = GetNode()->GetBelow<MiniGameScreens>();
    if (!_screens)
        throw ContentError("{}", Problem("", "needs UI/Fair/Screens below it"));
    // The tally is filled before `Init` and `StartNewGame`, since a game may win tokens while it
    // sets up.
    _resources = input.Resources;
    _screens->Init(*this);
    StartNewGame(input);
}

void MiniGameBase::ResumeMiniGame(int hardAmountNew) {
    _resources.HardAmount = hardAmountNew;
    OnResourcesChanged.Raise();
}

void MiniGameBase::BeginPlay() {
    IsPaused.Set(false);
    OnTutorEnd();
}

bool MiniGameBase::PlayOnRequest() {
    // Gems equal to the cost are enough. After a refusal the cost stays, so the request can be
    // repeated after `ResumeMiniGame`.
    if (_resources.HardAmount < _playOnCost) {
        OnShopRequest.Raise();
        return false;
    }
    _resources.HardAmount -= _playOnCost;
    OnResourcesChanged.Raise();
    FairManager::instance->OnPlayOn();
    _screens->ShowMain();
    PlayOn(_playOnCount++);
    return true;
}

void MiniGameBase::OfferPlayOn(PlayOnOffer offer, float delay) {
    _playOnCost = offer.Cost;
    _screens->ShowPlayOn(offer, delay);
}

void MiniGameBase::ShowScore(float delay) {
    _screens->ShowScore(delay);
}

void MiniGameBase::WinTokens(TokenPrize prize, Vec2 pixel) {
    // A prize of 0 changes nothing and shows nothing.
    if (prize.Count < 1)
        return;
    _resources.Tokens.at(prize.Kind) += prize.Count;
    _screens->ShowTokens(prize.Kind, pixel);
}

void MiniGameBase::ShowBubble(std::string_view text, Vec2 pixel, std::string_view picture) {
    _screens->ShowBubble(text, pixel, picture);
}

void MiniGameBase::ShowNotice(std::string_view term, Vec2 pixel, std::vector<std::string> parameters) {
    _screens->ShowNotice(term, pixel, std::move(parameters));
}

}  // namespace game
