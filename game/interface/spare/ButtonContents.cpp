/*
 * Passes changes of icon and caption from a holder to the Image or Text that shows them. The part
 * is looked up at the time of the change, through SlotOrPartOfButton, so a missing one is reported
 * only then. FindComponents sees to it that the button has its holders.
 */
#include "game/interface/spare/ButtonContents.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"

namespace game {

COMPONENT(UIButtonImageContent)
COMPONENT(UIButtonTextContent)
COMPONENT(UIButtonIcon)
COMPONENT(UIButtonText)
COMPONENT(UIButtonTextIcon)

namespace {

template <class Part>
Part& SlotOrPartOfButton(const Component& holder, Part* slot, Part* (UIButton::*partOfButton)() const) {
    const UIButton* button = holder.GetNode()->Get<UIButton>();
    // A filled slot wins over the button's own part. With neither a slot nor a button the result
    // is null, which leads to the error below.
    Part* part = slot || !button ? slot : (button->*partOfButton)();
    if (!part)
        throw ContentError("{}: its {} has nothing to show on", holder.GetNode()->Path(), holder.Class()->Name);
    return *part;
}

}  // namespace

void UIButtonImageContent::Created() {
    // Resizes just the image in the slot. With an empty slot the button's own icon keeps its size,
    // though the setters work on it.
    if (_buttonIconImage && _useNativeSize)
        _buttonIconImage->SetNativeSize();
}

void UIButtonImageContent::SetIcon(std::string_view icon) {
    IconImage().SetPicture(icon);
}

void UIButtonImageContent::SetIconVisibility(bool isVisible) {
    IconImage().SetOn(isVisible);
}

void UIButtonImageContent::SetAlpha(float alpha) {
    IconImage().SetAlpha(alpha);
}

Image& UIButtonImageContent::IconImage() const {
    return SlotOrPartOfButton(*this, _buttonIconImage.Get(), &UIButton::Icon);
}

void UIButtonTextContent::SetTextCaption(std::string_view text) {
    Caption().SetText(text);
}

void UIButtonTextContent::SetLocalizeTerm(std::string_view term) {
    Caption().SetTerm(term);
}

void UIButtonTextContent::SetTextSize(int size) {
    Caption().SetFontSize(static_cast<float>(size));
}

void UIButtonTextContent::SetInitialTextCaption(std::string caption) {
    if (!_initialTextCaption)
        _initialTextCaption = std::move(caption);
}

Text& UIButtonTextContent::Caption() const {
    return SlotOrPartOfButton(*this, _buttonTextCaption.Get(), &UIButton::Caption);
}

void UIButtonTextIcon::FindComponents() {
    ImageContent = GetNode()->GetOrAdd<UIButtonImageContent>();
    TextContent = GetNode()->GetOrAdd<UIButtonTextContent>();
}

}  // namespace game
