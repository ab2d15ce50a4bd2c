#pragma once

#include "game/economy/spending/UIWindowResourcesSpendBuild.h"

namespace engine {
class Image;
}

namespace game {

/// Asks for the price of a plot of land, or shows a lock in its place.
class UIWindowResourcesSpendExpansion : public UIWindowResourcesSpendBuild {
public:
    /// Call it after `SetContent`. `requirements` is the condition that keeps the plot closed, if one does.
    void SetExpansionContent(bool locked, std::string_view requirements);
    void SetBack(const std::string& picture);

private:
    Ref<Node> _lockObject;
    Ref<Text> _lockCaption;
    Ref<Image> _back;

    BOOST_DESCRIBE_CLASS(UIWindowResourcesSpendExpansion, (UIWindowResourcesSpendBuild), (), (),
                         (_lockObject, _lockCaption, _back))
};

}  // namespace game
