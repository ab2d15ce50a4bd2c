/*
 * Hands the clips that the base class chooses to the jointed figure. A clip on track 0 also
 * settles which things the person holds, how the eyes blink and how many frames may be left out;
 * the last two come from one table. The constructor dresses the figure before anything can play,
 * because the figure has no tracks until it has a skin.
 */
#include "game/people/figures/CharacterSpineAnimation.h"

#include <algorithm>
#include <stdexcept>

#include "engine/scene/Node.h"
#include "game/configuration/documents/Characters.h"
#include "game/people/figures/CharacterSpineVisual.h"
#include "game/people/figures/SkeletonAnimationManualUpdate.h"

namespace game {
namespace {

constexpr int BlinkTrack = 1;
constexpr float Never = -1, Once = 0;

/// How a clip is blinked in, and how many of its frames may be left out.
struct Manner {
    std::string_view Animation;
    float BlinkEvery = Never;
    UpdateOptimizeType Quality = UpdateOptimizeType::Low;
};

// Names are compared whole, so `idle_hands` does not share the row of `idle`. A clip without a row
// does not blink and gets `Low`.
constexpr Manner Manners[] = {
    {"run", 0.7f, UpdateOptimizeType::None},
    {"run_feed", 0.7f, UpdateOptimizeType::None},
    {"run_feed_02", 0.7f, UpdateOptimizeType::None},
    {"walk", 1.4f, UpdateOptimizeType::None},
    {"idle", 1.3f, UpdateOptimizeType::Medium},
    {"sleep", Never, UpdateOptimizeType::Medium},
    {"feed", Once},
    {"feed_02", Once},
};

Manner MannerOf(std::string_view animation) {
    const auto* manner = std::ranges::find(Manners, animation, &Manner::Animation);
    return manner != std::end(Manners) ? *manner : Manner{};
}

}  // namespace

CharacterSpineAnimation::CharacterSpineAnimation(Node& view, const cfg::ChibiCharacter& look, CharacterEffects effects)
    : CharacterAnimationsBase(std::move(effects)),
      _spineVisual(view.GetBelow<CharacterSpineVisual>(Search::All)),
      _skeletonAnimationManual(view.GetBelow<SkeletonAnimationManualUpdate>(Search::All)) {
    if (!_spineVisual || !_skeletonAnimationManual)
        throw std::invalid_argument(view.Path() + " has no figure");
    // The colours go into `CharacterColors` by position, so their order here must follow its
    // fields.
    _spineVisual->SetSkin(look.Skin,
                          {look.MainColor, look.LipsColor, look.EyeBrowsColor, look.PupilsColor, look.BlushColor});
}

void CharacterSpineAnimation::ClearAnimation(int trackIndex) {
    _spineVisual->Clear(trackIndex);
}

std::string CharacterSpineAnimation::GetClipSpine() const {
    return _spineVisual->GetAnimation();
}

void CharacterSpineAnimation::SetAnimation(std::string_view animation, int trackIndex) {
    _spineVisual->Play(animation, trackIndex);
    // What is laid over the face takes neither the tool out of the hand nor the pace out of the legs.
    if (trackIndex != 0)
        return;
    _spineVisual->AddSkinsByAnimation(animation);
    SetBlink(animation);
    SetQuality(animation);
}

void CharacterSpineAnimation::SetBlink(std::string_view animation) {
    // Without this, the timer of `walk` would go on blinking during `sleep`, which clears the
    // track but sets no timer of its own.
    _blinkTimer.Cancel();
    // The call keeps its own reference and checks it each time, since the figure may be gone when
    // the timer fires.
    const auto blink = [visual = _spineVisual] {
        if (visual)
            visual->Play("blink", BlinkTrack);
    };
    // `feed` blinks once as it begins, `walk` every 1.4 seconds.
    if (const float seconds = MannerOf(animation).BlinkEvery; seconds == Never)
        ClearAnimation(BlinkTrack);
    else if (seconds == Once)
        blink();
    else
        _blinkTimer = RepeatCall(this, seconds, blink);
}

void CharacterSpineAnimation::SetQuality(std::string_view animation) {
    _skeletonAnimationManual->SetOptimization(MannerOf(animation).Quality);
}

}  // namespace game
