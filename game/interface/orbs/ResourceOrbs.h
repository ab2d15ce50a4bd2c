#pragma once

#include <string>
#include <string_view>

#include "engine/motion/Ease.h"
#include "game/interface/orbs/OrbKinds.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// An item that sinks into a building and fades. It destroys itself.
class UIOrbResourceAdd : public UIOrbAbstractForBuilding {
public:
    static constexpr float Duration = 1.2f;

    /// Lets an item sink into a building. A count of -1 is not shown.
    static void ShowAddItemsAnimation(Node* building, std::string_view itemSprite, int count);
    /// Lets an item sink into a building at a pace of its own. A negative duration is the usual one.
    static void ShowAddItemsAnimationAdjustable(Node* building, std::string_view itemSprite, int count, float duration,
                                                Ease fadeEase, Ease offsetEase);

private:
    bool MakesRoom() const override { return false; }
    void SetContent(std::string_view sprite, int count);
    void Sink(float duration, Ease fadeEase, Ease offsetEase);

    Ref<Image> _itemIcon;
    Ref<Text> _countCaption;

    BOOST_DESCRIBE_CLASS(UIOrbResourceAdd, (UIOrbAbstractForBuilding), (), (), (_itemIcon, _countCaption))
};

/// Shows the item that a worker carries.
class UIOrbItemDelivering : public UIWorldAttachableForMoving {
public:
    void SetSprite(std::string_view sprite);
    void AppearAnimation();

    // Nothing calls this at present.

    const std::string& GetSprite() const;

private:
    Ref<Image> _icon;

    BOOST_DESCRIBE_CLASS(UIOrbItemDelivering, (UIWorldAttachableForMoving), (), (), (_icon))
};

/// A sign over a building, as for the skill that it needs.
class UIOrbIcon : public UIOrbAbstractForBuilding {
public:
    /// Shows a picture. An empty path leaves the old one.
    void SetContent(std::string_view picture);

private:
    Ref<Image> _icon;

    BOOST_DESCRIBE_CLASS(UIOrbIcon, (UIOrbAbstractForBuilding), (), (), (_icon))
};

}  // namespace game
