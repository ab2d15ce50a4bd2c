/*
 * Times the lights around plots through animator triggers and delayed calls. The available plots
 * pulse for as long as their node is active. A selected plot borrows a flash from those below this
 * node, which is laid around it, played and switched off for later use.
 */
#include "game/farm/land/outlines/ExpansionHighlightsAnimator.h"

#include <algorithm>

#include "engine/draw/visuals/Mesh.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/time/Clock.h"
#include "game/core/SoundEngine.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/land/AreaExtensions.h"

namespace game {

COMPONENT(AvailableExpansionsAnim)
COMPONENT(SelectedExpansionAnim)
COMPONENT(ExpansionHighlightsAnimator)

void AvailableExpansionsAnim::Enabled() {
    // The outline starts dark, whatever opacity was left when the node went off.
    Opacity = 0;
    RepeatCall(WhileActive(), _animShowDelay, [this] {
        GetNode()->Get<Animator>()->SetTrigger("Show");
        DelayedCall(WhileActive(), _animHideDelay, [this] { GetNode()->Get<Animator>()->SetTrigger("Hide"); });
    });
}

void SelectedExpansionAnim::Play() {
    Flash(_clearDelay);
}

void SelectedExpansionAnim::PlayUnlock() {
    constexpr float SecondsBeforeSparks = 1, Seconds = 1.5f;
    Flash(Seconds);
    // `Flash` has just made the new owner, so this call must follow it. The sparks come at 1
    // second, before the node goes off at 1.5.
    DelayedCall(_whileFlashing.Get(), SecondsBeforeSparks, [this] { ShowFx(); });
}

void SelectedExpansionAnim::Flash(float seconds) {
    // Replacing the owner drops the calls of the former flash, whose switch-off would otherwise
    // cut this one short.
    _whileFlashing = Make<Object>();
    GetNode()->SetActive(true);
    Animator* animator = GetNode()->Get<Animator>();
    // A "Hide" left over from the former flash would end the new one early.
    animator->ResetTrigger("Hide");
    animator->SetTrigger("Show");
    DelayedCall(_whileFlashing.Get(), _animHideDelay, [animator] { animator->SetTrigger("Hide"); });
    DelayedCall(_whileFlashing.Get(), seconds, [this] { GetNode()->SetActive(false); });
}

void SelectedExpansionAnim::ShowFx() {
    // `front` needs an area, which `FlashFor` lays before it hands the flash out.
    const Rect plot = ToRect(Areas().front());
    EffectsManager::instance->CreateEffect("Effects/LandUnlocked",
                                           {.Position = OnGround(plot.Center()), .Area = plot.Size()});
    SoundEngine::PlaySound("reward");
}

SelectedExpansionAnim& ExpansionHighlightsAnimator::FlashFor(const Area& plot) {
    const std::vector<SelectedExpansionAnim*> flashes = GetNode()->GetAllBelow<SelectedExpansionAnim>(Search::All);
    // The same plot is looked for first, so tapping it again restarts its flash instead of laying
    // a second one on top.
    auto found = std::ranges::find(flashes, std::vector{plot}, &BorderOutline::Areas);
    if (found == flashes.end())
        found = std::ranges::find_if(flashes, [](const Component* flash) { return !flash->GetNode()->IsActive(); });
    SelectedExpansionAnim& flash =
        found != flashes.end() ? **found : *Instantiate<SelectedExpansionAnim>(_selectedAnimTemplate, GetNode());
    // For a flash found by its areas this changes nothing, since they are equal.
    flash.Lay({plot});
    return flash;
}

}  // namespace game
