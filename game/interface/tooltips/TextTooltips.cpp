/*
 * Tooltips that fill in their texts and leave showing and placing to their base, and a popup that
 * does its own placing. The first kind sets its texts before it is shown, because placing measures
 * the bubble with its content. The popup has its content set separately, then opens at a target
 * and closes itself when the press ends.
 */
#include "game/interface/tooltips/TextTooltips.h"

#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/text/Text.h"

namespace game {

COMPONENT(UISimpleTextPopup)
COMPONENT(UITextPopup)
COMPONENT(UITooltipUpgrade)
COMPONENT(UIClickPopup)

void UISimpleTextPopup::Show(UIBase* view, std::string_view text) {
    _description->SetText(text);
    UIItemPopup::Show(view);
}

void UITextPopup::Show(UIBase* view, std::string_view title, std::string_view description,
                       std::vector<std::string> titleParams, std::vector<std::string> descriptionParams) {
    _title->SetTerm(title, std::move(titleParams));
    _description->SetTerm(description, std::move(descriptionParams));
    UIItemPopup::Show(view);
}

void UIClickPopup::SetContent(std::string_view caption, std::string_view message) {
    _messageCaption->SetTerm(caption);
    _messageDescription->SetTerm(message);
}

void UIClickPopup::ShowAt(const Node& target) {
    constexpr float TurningShare = 0.62f;
    // The target's place as a fraction of the screen, from 0 to 1 on each axis while it is on the
    // screen.
    const Vec2 share = Canvas::ToPixels(&target)(Vec2(target.Position())) / Screen::Size();
    SetVisibility(true);
    // Each axis becomes 1 beyond the threshold and 0 otherwise. A target at 0.8 across and 0.3 up
    // gives the pivot (1, 0), so the popup extends to the left and upwards.
    RectFrame::Of(this).SetPivot(Vec2(glm::greaterThan(share, Vec2(TurningShare))));
    GetNode()->SetPosition(target.Position());
}

void UIClickPopup::Update(float /*deltaTime*/) {
    if (!Input::IsHeld())
        SetVisibility(false);
}

}  // namespace game
