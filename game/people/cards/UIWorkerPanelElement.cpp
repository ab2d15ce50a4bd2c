#include "game/people/cards/UIWorkerPanelElement.h"

#include "engine/input/Pick.h"
#include "engine/motion/clips/Animator.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Sounds.h"
#include "game/core/SoundEngine.h"
#include "game/interface/controls/lists/UIScrollRect.h"

namespace game {

void UIWorkerPanelElement::OnPointerClick(const PointerEvent& /*event*/) {
    if (MayClick(*GetNode()))
        OnItemClicked.Raise(this);
}

void UIWorkerPanelElement::ToggleSelected(bool selected) {
    GetNode()->GetOrAdd<Animator>()->SetBool("Selected", selected);
    ToggleSelectedInternal(selected);
}

void UIWorkerPanelElement::Animate(std::string_view trigger) {
    GetNode()->GetOrAdd<Animator>()->SetTrigger(trigger);
}

void UIWorkerPanelElement::Focus() {
    // This much of the next card comes into view too, so that the player knows of it.
    constexpr Vec2 Margin{120, 0};
    if (auto* list = GetNode()->GetAbove<UIScrollRect>())
        list->Focus(GetNode(), Margin);
}

void UIWorkerPanelElement::PlayClickSound() {
    if (std::exchange(_canPlaySound, false))
        SoundEngine::PlaySound(this, DB::UiSettings().ButtonTapSound, [this] { _canPlaySound = true; });
}

}  // namespace game
