// Not used by the game yet.

#pragma once

#include <optional>
#include <string>

#include "game/interface/controls/buttons/UIButton.h"

/// Buttons whose icon and caption are reached through holders. A holder that the template doesn't add is made, and one
/// whose slot is empty works on the icon or caption of its button.
namespace game {

class UIButtonImageContent : public Component {
public:
    void SetIcon(std::string_view icon);
    /// Switches the image, and leaves its node as it is.
    void SetIconVisibility(bool isVisible);
    void SetAlpha(float alpha);

private:
    void Created() override;
    Image& IconImage() const;

    OptionalRef<Image> _buttonIconImage;
    bool _useNativeSize = true;

    BOOST_DESCRIBE_CLASS(UIButtonImageContent, (Component), (), (), (_buttonIconImage, _useNativeSize))
};

class UIButtonTextContent : public Component {
public:
    void SetTextCaption(std::string_view text);
    void SetLocalizeTerm(std::string_view term);
    void SetTextSize(int size);

    /// Remembers a caption for whoever wants to bring it back. Only the first call counts.
    void SetInitialTextCaption(std::string caption);
    const std::optional<std::string>& InitialTextCaption() const { return _initialTextCaption; }

private:
    Text& Caption() const;

    OptionalRef<Text> _buttonTextCaption;
    std::optional<std::string> _initialTextCaption;

    BOOST_DESCRIBE_CLASS(UIButtonTextContent, (Component), (), (), (_buttonTextCaption))
};

class UIButtonIcon : public UIButton {
public:
    Ref<UIButtonImageContent> Content;

protected:
    void FindComponents() override { Content = GetNode()->GetOrAdd<UIButtonImageContent>(); }

    BOOST_DESCRIBE_CLASS(UIButtonIcon, (UIButton), (), (), ())
};

class UIButtonText : public UIButton {
public:
    Ref<UIButtonTextContent> Content;

    UIButtonTextContent* GetContent() const { return Content; }

protected:
    void FindComponents() override { Content = GetNode()->GetOrAdd<UIButtonTextContent>(); }

    BOOST_DESCRIBE_CLASS(UIButtonText, (UIButton), (), (), ())
};

class UIButtonTextIcon : public UIButton {
public:
    Ref<UIButtonImageContent> ImageContent;
    Ref<UIButtonTextContent> TextContent;

protected:
    void FindComponents() override;

    BOOST_DESCRIBE_CLASS(UIButtonTextIcon, (UIButton), (), (), ())
};

}  // namespace game
