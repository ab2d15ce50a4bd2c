/*
 * Builds one tagged string from a left part, a delimiter and a right part, and writes it to the
 * label. The setters store what they are given and end in UpdateColoring, which rewrites the label
 * as a whole from the stored parts.
 */
#include "game/interface/controls/ColoredText.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"

namespace game {

COMPONENT(ColoredText)

namespace {

// Channels are limited to 0 to 1 before they become two hex digits each: (1, 0.2, 0) gives FF3300.
// Alpha is left out of the tag.
std::string TagFor(Color color) {
    const glm::ivec4 bytes(glm::round(glm::clamp(color.ToVec4(), 0.0f, 1.0f) * 255.0f));
    return fmt::format("<color=#{:02X}{:02X}{:02X}>", bytes.x, bytes.y, bytes.z);
}

}  // namespace

void ColoredText::Created() {
    UIBase::Created();
    if (!_label)
        _label = GetNode()->Get<Text>();
}

const std::string& ColoredText::GetText() const {
    return _label->GetText();
}

void ColoredText::SetText(std::string left) {
    _left = std::move(left);
    UpdateColoring();
}

void ColoredText::SetText(std::string left, std::string right, std::string delimiter) {
    // The other parts are stored first, because the call with the left part redraws the label.
    _right = std::move(right);
    _delimiter = std::move(delimiter);
    SetText(std::move(left));
}

void ColoredText::SetText(bool colorized, std::string left, std::string right, std::string delimiter) {
    _isColorized = colorized;
    SetText(std::move(left), std::move(right), std::move(delimiter));
}

void ColoredText::ToggleColor(bool colorized) {
    _isColorized = colorized;
    UpdateColoring();
}

void ColoredText::SetColor(Color color) {
    _color = color;
    UpdateColoring();
}

void ColoredText::UpdateColoring() {
    if (!_isColorized)
        return _label->SetText(TagFor(_defaultColor) + _left + _delimiter + _right);
    const auto tagOf = [this](ColoringType part) {
        return TagFor(_coloringType == ColoringType::Whole || _coloringType == part ? _color : _defaultColor);
    };
    // The delimiter asks as Whole, so it is highlighted only along with everything. With Left,
    // "4/6" gets a highlighted "4" and a default "/6".
    _label->SetText(tagOf(ColoringType::Left) + _left + tagOf(ColoringType::Whole) + _delimiter +
                    tagOf(ColoringType::Right) + _right);
}

}  // namespace game
