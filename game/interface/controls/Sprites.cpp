/*
 * Hides the difference between Image and Panel by trying a cast to each in turn. A null pointer
 * fails both casts, so ShowSprite needs no check of its own.
 */
#include "game/interface/controls/Sprites.h"

#include "engine/ui/paint/Image.h"
#include "engine/ui/paint/Panel.h"

namespace game {

void ShowSprite(Graphic* graphic, std::string_view sprite) {
    if (auto* image = dynamic_cast<Image*>(graphic))
        image->SetPicture(sprite);
    else if (auto* panel = dynamic_cast<Panel*>(graphic))
        panel->SetLook(sprite);
}

// A graphic that is neither kind can't be filled in part, and so counts as full with 1.
float FillAmountOf(const Graphic& graphic) {
    if (const auto* image = dynamic_cast<const Image*>(&graphic))
        return image->FillAmount;
    const auto* panel = dynamic_cast<const Panel*>(&graphic);
    return panel ? panel->FillAmount : 1;
}

void SetFillAmount(Graphic& graphic, float amount) {
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (auto* image = dynamic_cast<Image*>(&graphic))
        image->FillAmount = amount;
    else if (auto* panel = dynamic_cast<Panel*>(&graphic))
        panel->FillAmount = amount;
}

// A const component will do, because only its node is changed.
void SetShown(const Component* component, bool isShown) {
    if (component)
        component->GetNode()->SetActive(isShown);
}

}  // namespace game
