/*
 * Gives the small animals their behaviour. Sparrow and butterfly supply a list of sequences that
 * the base class plays by time, and taps jump within that list through `SwitchTo`. The birds in a
 * tree and the fish do without a schedule: birds start particles by chance, fish only pick a
 * random first frame.
 */
#include "game/farm/ambient/Creatures.h"

#include "engine/core/Random.h"
#include "engine/draw/visuals/Particles.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/SoundEngine.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/clips/FATMovieClip.h"

namespace game {
namespace {

// Counts from the start of the `out` sequence, so the time away includes the departure.
constexpr float SecondsAway = 30;
constexpr float ButterflyStaySeconds = 60;

}  // namespace

COMPONENT(SparrowAnimation)
COMPONENT(ButterflyAnimation)
COMPONENT(BirdsVisual)
COMPONENT(FishAnimation)

auto SparrowAnimation::InitializeSequences() const -> std::vector<SequenceItem> {
    // The order matters: after `Feed` comes `EatBig`, the next entry in the list. By schedule
    // `Feed` is skipped, and `Idle` loops until a tap.
    return {{Appear},  {.Name = Feed, .RunByOrder = false}, {EatBig},
            {EatLess}, {.Name = Idle, .Loop = true},        {Disappear, SecondsAway}};
}

void SparrowAnimation::HandleClick() {
    const bool isCalm = CurrentSequence() == EatLess || CurrentSequence() == Idle;
    // The first calm tap raises the counter to 1 and feeds; the next makes it 2, sends the sparrow
    // off and resets it. A tap during `in` sends it off at once.
    if (++_clickCounter > 1 || !isCalm) {
        _clickCounter = 0;
        SwitchTo(Disappear);
    } else {
        SoundEngine::PlaySound("pasture_feed");
        SwitchTo(Feed);
    }
}

auto ButterflyAnimation::InitializeSequences() const -> std::vector<SequenceItem> {
    return {{Appear}, {.Name = Idle, .Duration = ButterflyStaySeconds, .Loop = true}, {Disappear, SecondsAway}};
}

void ButterflyAnimation::SetParentView(SceneObjectView& view) {
    view.OnObjectClick.Add(this, &ButterflyAnimation::HandleClick);
}

void BirdsVisual::Appear() {
    for (Particles* bird : Birds) {
        // With a chance of 50, a roll of 49 startles the bird and 50 does not; a chance of 0 never
        // does. A bird in flight is left alone.
        if (bird->IsPlaying() || AppearChance <= static_cast<float>(Random::Shared().Range(0, 100)))
            continue;
        bird->GetNode()->SetActive(true);
        bird->Play();
    }
}

void BirdsVisual::Disabled() {
    for (Particles* bird : Birds)
        bird->GetNode()->SetActive(false);
}

void FishAnimation::Started() {
    if (auto* clip = GetNode()->GetBelow<FATMovieClip>())
        clip->GotoAndPlay(Random::Shared().Range(0, clip->GetFrameCount() - 1));
}

}  // namespace game
