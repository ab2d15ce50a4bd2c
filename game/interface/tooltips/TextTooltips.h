#pragma once

#include <string>
#include <vector>

#include "game/interface/tooltips/UITooltipBase.h"

namespace engine {
class Text;
}

namespace game {

/// A tooltip with a text as it stands: "UI/Tooltips/SimpleText".
class UISimpleTextPopup : public UIItemPopup {
public:
    void Show(UIBase* view, std::string_view text);

private:
    Ref<Text> _description;

    BOOST_DESCRIBE_CLASS(UISimpleTextPopup, (UIItemPopup), (), (), (_description))
};

/// A tooltip with two terms: "UI/Tooltips/Text".
class UITextPopup : public UIItemPopup {
public:
    void Show(UIBase* view, std::string_view title, std::string_view description,
              std::vector<std::string> titleParams = {}, std::vector<std::string> descriptionParams = {});

private:
    Ref<Text> _title, _description;

    BOOST_DESCRIBE_CLASS(UITextPopup, (UIItemPopup), (), (), (_title, _description))
};

/// A tooltip that offers an upgrade, and stays until its owner hides it.
class UITooltipUpgrade : public UIClickableTooltip {
    void ListenMissclicks(float /*deltaTime*/) override {}

    BOOST_DESCRIBE_CLASS(UITooltipUpgrade, (UIClickableTooltip), (), (), ())
};

/// The window manager's own tooltip, which lasts as long as the press.
class UIClickPopup : public UIBase {
public:
    void SetContent(std::string_view caption, std::string_view message);
    /// Opens the tooltip at a target, towards the middle of the screen if that is near the right or the upper edge.
    void ShowAt(const Node& target);

private:
    void Update(float deltaTime) override;

    Ref<Text> _messageCaption, _messageDescription;

    BOOST_DESCRIBE_CLASS(UIClickPopup, (UIBase), (), (), (_messageCaption, _messageDescription))
};

}  // namespace game
