/*
 * Groups flights into steps and, when played, folds the steps into one chain of callbacks. Each
 * link starts a step's flights, and the last of them to complete calls the next link. The links
 * hold copies of the flights, so the chain doesn't need the sequence object.
 */
#include "game/interface/spare/FlyAnimationSequence.h"

#include <memory>
#include <utility>

namespace game {
namespace {

// The step must hold a flight, since only a completion calls `then`. `Add` and `Join` never leave
// one empty.
void PlayStep(const Object* owner, const std::vector<Flight>& step, const Callback<>& then) {
    // Shared by the step's flights and set to the full count before the first one starts, so that
    // an early completion can't end the step.
    const auto underWay = std::make_shared<size_t>(step.size());
    for (Flight flight : step) {
        flight.Options.OnComplete = {owner, [underWay, then, complete = flight.Options.OnComplete] {
                                         complete();
                                         if (--*underWay == 0)
                                             then();
                                     }};
        Fly(owner, std::move(flight));
    }
}

}  // namespace

FlyAnimationSequence& FlyAnimationSequence::Add(Flight flight) {
    _steps.emplace_back();
    return Join(std::move(flight));
}

FlyAnimationSequence& FlyAnimationSequence::Join(Flight flight) {
    if (_steps.empty())
        _steps.emplace_back();
    _steps.back().push_back(std::move(flight));
    return *this;
}

void FlyAnimationSequence::Play(const Object* owner) {
    if (std::exchange(_hasPlayed, true))
        return;
    Callback<> rest = OnCompleted;
    // Built from the back: for steps A and B, `rest` is first B then `OnCompleted`, and at last A
    // then that. Without steps it stays `OnCompleted`.
    for (auto step = _steps.rbegin(); step != _steps.rend(); ++step)
        rest = {owner, [owner, flights = *step, rest] { PlayStep(owner, flights, rest); }};
    OnStart();
    rest();
}

}  // namespace game
