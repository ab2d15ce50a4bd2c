#pragma once

#include <string_view>

#include "engine/ui/layout/Layout.h"
#include "game/Game.h"

namespace engine {
class Image;
class Panel;
class Text;
}  // namespace engine

namespace game {

/// What a button's colour means: the main action; a neutral one; one that costs gems or money; closing and removing;
/// one that isn't available.
BOOST_DEFINE_ENUM_CLASS(ButtonColor, Green, Blue, Orange, Red, Grey);
BOOST_DEFINE_ENUM_CLASS(ButtonForm, Normal, Main, Small, Square, Round, Close);

/// The colour and form of a button. In templates it is written as a colour, "green", as a colour and a form,
/// "blue-small", or as "close".
struct ButtonLook {
    ButtonColor Color = ButtonColor::Green;
    ButtonForm Form = ButtonForm::Normal;
};
void Parse(std::string_view text, ButtonLook& look);

/// Adds the panel, an icon and a caption to a `UIButton` with a look. It puts those and the node's other children side
/// by side in the middle of the face, where texts give way if the room is short.
class ButtonFace : public LayoutGroup {
public:
    explicit ButtonFace(ButtonLook look) : _look(look) {}

    Image& Icon() const { return *_icon; }
    Text& Caption() const { return *_caption; }
    /// The side of the smallest square in which a finger hits the button.
    float TouchSize() const;

    void SetColor(ButtonColor color);
    void SetAvailable(bool isAvailable);
    void SetPressed(bool isPressed);

    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;

private:
    void Created() override;
    void Arrange() override;

    Node* AddPart(std::string name, int place);
    void CenterPivot();
    void Restyle();
    std::vector<RectFrame*> FilledMembers() const;
    float RowWidth() const;

    ButtonLook _look;
    bool _isAvailable = true;
    bool _isPressed = false;
    Ref<Panel> _panel;
    Ref<Image> _icon;
    Ref<Text> _caption;
};

}  // namespace game
