// Not used by the game yet.

#pragma once

#include <string_view>

#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/interface/UIBase.h"

namespace cfg {
struct Item;
struct ItemPile;
}  // namespace cfg

namespace game {

// Icons with and without a number, for windows. Unlike a cell, they cannot be pressed.

class UIIconObject : public Component {
public:
    void SetIcon(std::string_view picture) { _icon->SetPicture(picture); }
    void SetActive(bool isActive) { GetNode()->SetActive(isActive); }

private:
    Ref<Image> _icon;

    BOOST_DESCRIBE_CLASS(UIIconObject, (Component), (), (), (_icon))
};

class UIIconTextObject : public UIIconObject {
public:
    void SetText(std::string_view text) { _text->SetText(text); }
    void SetPile(const cfg::ItemPile& pile);

private:
    Ref<Text> _text;

    BOOST_DESCRIBE_CLASS(UIIconTextObject, (UIIconObject), (), (), (_text))
};

/// Shows how many of an item the player has.
class UIItemIconText : public UIIconTextObject {
public:
    void SetContent(const cfg::Item& item);
    void UpdateCount();

private:
    const cfg::Item* _trackedItem = nullptr;

    BOOST_DESCRIBE_CLASS(UIItemIconText, (UIIconTextObject), (), (), ())
};

/// A picture with a text. `CreateInstance` makes one from its template.
class UIItem : public UIBase {
public:
    static constexpr std::string_view UIItemPath = "UI/Elements/UIItem";
    static UIItem* CreateInstance(Node* parent);

    Ref<Image> Icon;
    Ref<engine::Text> Text;

    BOOST_DESCRIBE_CLASS(UIItem, (UIBase), (Icon, Text), (), ())
};

/// A picture with a number in its corner. `CreateInstance` makes one from its template.
class UIItemIcon : public UIBase {
public:
    static constexpr std::string_view UIItemPath = "UI/Elements/UIItemIcon";
    static UIItemIcon* CreateInstance(Node* parent);

    Ref<Image> Icon;

    void SetNum(int number) { _numText->SetText(std::to_string(number)); }

private:
    Ref<Text> _numText;

    BOOST_DESCRIBE_CLASS(UIItemIcon, (UIBase), (Icon), (), (_numText))
};

/// The picture of a heap of goods.
class UIResourceIconPile : public UIBase {
public:
    void SetContent(std::string_view picture) { _image->SetPicture(picture); }

private:
    Ref<Image> _image;

    BOOST_DESCRIBE_CLASS(UIResourceIconPile, (UIBase), (), (), (_image))
};

/// One of the things that a house pays as its tax. The house's orb fills it in.
class UITaxOrbRewardItem : public Component {
public:
    std::string ItemId;
    Ref<Image> ItemIcon;
    Ref<Node> Visuals;

    BOOST_DESCRIBE_CLASS(UITaxOrbRewardItem, (Component), (ItemId, ItemIcon, Visuals), (), ())
};

}  // namespace game
