#pragma once

#include <string>

#include "game/interface/UIBase.h"

namespace engine {
class Text;
}

namespace game {

BOOST_DEFINE_ENUM_CLASS(ColoringType, Whole, Left, Right);

/// A figure like "4/6" of which a part can be highlighted. It writes to `_label`, else to the text on its own node:
///
///     <Text name="_count" style="number">
///       <Add.ColoredText color="#D8361F" default-color="#5C3317" coloring-type="left"/>
class ColoredText : public UIBase {
public:
    /// The text with the tags that colour it.
    const std::string& GetText() const;
    /// Replaces the left part, and keeps the rest.
    void SetText(std::string left);
    void SetText(std::string left, std::string right, std::string delimiter);
    void SetText(bool colorized, std::string left, std::string right, std::string delimiter);
    /// Sets the colour of the highlight.
    void SetColor(Color color);

    // Nothing calls this at present.

    void ToggleColor(bool colorized);

protected:
    void Created() override;

private:
    void UpdateColoring();

    OptionalRef<Text> _label;
    Color _color, _defaultColor;
    ColoringType _coloringType = ColoringType::Whole;

    bool _isColorized = false;
    std::string _left, _right, _delimiter;

    BOOST_DESCRIBE_CLASS(ColoredText, (UIBase), (), (), (_label, _color, _defaultColor, _coloringType))
};

}  // namespace game
