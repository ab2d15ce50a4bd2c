/*
 * Turns touches on a recipe's icon into calls on its panel: a tap opens or closes the full popup,
 * a hold shows the short one until release, and a drag is reported from begin to end. A locked
 * recipe only answers taps, through its own handler. Swell gives each stage its size.
 */
#include "game/production/recipes/FarmMixResultIcon.h"

#include "engine/input/Pick.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/Sounds.h"
#include "game/core/SoundEngine.h"
#include "game/economy/LevelManager.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/production/recipes/ProductionRecipePanel.h"

namespace game {

COMPONENT(FarmMixResultIcon)

void FarmMixResultIcon::Created() {
    FarmScrollingDrag::Created();
    OnDragEnded.Add(this, &FarmMixResultIcon::HandleDragEnd);
}

void FarmMixResultIcon::SetContent(const cfg::Recipe& recipe, ProductionRecipePanel& parent) {
    constexpr float LockedAlpha = 0.55f;
    // A drag must not go on with another recipe, while refilling with the same one leaves it
    // running. Cancelling before _data changes lets the handlers it calls still see the old
    // recipe.
    if (_data != &recipe)
        CancelDrag();
    _data = &recipe;
    _parent = &parent;
    const bool isAvailable = IsRecipeAvailable();
    _image->SetContent(recipe.Result, 1);
    _image->SetMaterial(isAvailable ? std::nullopt : std::optional(IconMaterial::Greyscale));
    _image->SetColor(_image->GetColor().WithAlpha(isAvailable ? 1 : LockedAlpha));
}

bool FarmMixResultIcon::IsRecipeAvailable() const {
    return _data && LevelManager::IsUnlocked(*_data);
}

void FarmMixResultIcon::Swell(float scale) {
    // Press and release can follow within 0.18 seconds, so the running tween is stopped before
    // another drives the same scale.
    StopTweens(_image->GetNode());
    TweenScale(this, _image->GetNode(), scale, 0.18f).With(Ease::OutBack);
}

// Taps

void FarmMixResultIcon::OnPointerDown(const PointerEvent& event) {
    if (!MayClick(*GetNode()))
        return;
    FarmScrollingDrag::OnPointerDown(event);
    Swell(1.12f);
}

void FarmMixResultIcon::CompleteLongTap() {
    if (!IsRecipeAvailable())
        return;
    FarmScrollingDrag::CompleteLongTap();
    _parent->SetPopupInfo(*this, false);
}

void FarmMixResultIcon::OnPointerUp(const PointerEvent& event) {
    FarmScrollingDrag::OnPointerUp(event);
    Swell(1);
    // Only a hold's popup ends with the finger; one opened by a tap stays.
    if (IsLongTapPerformed())
        _parent->ClearPopupInfo();
}

void FarmMixResultIcon::OnPointerClick(const PointerEvent& /*event*/) {
    // A hold has already had its answer, so its release must not count as a tap too.
    if (!MayClick(*GetNode()) || IsLongTapPerformed())
        return;
    SoundEngine::PlaySound(DB::UiSettings().ButtonTapSound);
    if (!IsRecipeAvailable())
        _parent->HandleLockedRecipeClick(*this);
    else if (_parent->LastClickedIcon == this && _parent->IsFullPopupActive())
        _parent->ClearPopupInfo();
    else
        _parent->SetPopupInfo(*this, true);
    OnClick.Raise();
}

// Dragging

bool FarmMixResultIcon::WantsDrag(const PointerEvent& event) const {
    return IsRecipeAvailable() && FarmScrollingDrag::WantsDrag(event);
}

void FarmMixResultIcon::OnBeginDrag(const PointerEvent& event) {
    // Stopped first, so that a hold cannot complete and open its popup during the drag.
    StopLongTap();
    FarmScrollingDrag::OnBeginDrag(event);
    // The base may not have started the drag; then the panel hears nothing.
    if (!IsDragged())
        return;
    SoundEngine::PlaySound("start_drag");
    Swell(1.25f);
    _parent->HandleDragBegin(*this);
}

void FarmMixResultIcon::HandleDrag(const PointerEvent& event) {
    _parent->HandleDrag(event, *this);
}

void FarmMixResultIcon::HandleDragEnd() {
    // The icon springs back from 0.4 to full size.
    _image->GetNode()->SetLocalScale(Vec3(0.4f));
    Swell(1);
    // The first SetContent cancels any drag before it sets _parent, so there may be no panel yet.
    if (_parent)
        _parent->HandleDragEnd(*this);
}

}  // namespace game
