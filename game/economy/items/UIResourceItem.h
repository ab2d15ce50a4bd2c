#pragma once

#include "engine/ui/text/Text.h"
#include "game/economy/items/GameDataItemWrapper.h"
#include "game/economy/items/ResourceType.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/tooltips/UITooltipBase.h"

namespace game {

/// The cell in which windows show what the player has, gets, needs or buys: "UI/Items/ResourceItem".
class UIResourceItem : public UIButton, public PopupAnchored {
public:
    /// Raised when the cell is pressed, which is the time for its tooltip.
    Event<UIResourceItem*> OnDragStart;
    /// Raised when the finger is lifted, wherever it went down.
    Event<> OnDragEnd;

    /// Shows a thing, with the icon in the size of `scale`.
    void SetContent(GameDataItemWrapper pile, std::string_view countPrefix = "",
                    ResourceType resourceType = ResourceType::Undefined, float scale = 1);
    template <class Thing>
    requires requires(const Thing& thing) { GameDataItemWrapper::Of(thing); }
    void SetContent(const Thing& thing, std::string_view countPrefix = "",
                    ResourceType resourceType = ResourceType::Undefined, float scale = 1) {
        SetContent(GameDataItemWrapper::Of(thing), countPrefix, resourceType, scale);
    }
    /// Writes a text where the count would stand.
    void SetText(std::string_view text);

    const GameDataItemWrapper& Item() const { return _item; }
    const std::string& ItemId() const { return _item.Id; }
    Node* PopupAnchor() const override { return _popupAnchor; }

    virtual void RefreshCount();
    virtual void RefreshIcon();

    void OnPointerDown(const PointerEvent& event) override;

protected:
    /// An override calls its base.
    void Update(float deltaTime) override;

    OptionalRef<Text> _countCaption;
    Ref<UIMultiIcon> _itemIcon;
    OptionalRef<Node> _popupAnchor;
    std::string _countPrefix;
    ResourceType _resourceType = ResourceType::Undefined;

private:
    GameDataItemWrapper _item;

    BOOST_DESCRIBE_CLASS(UIResourceItem, (UIButton), (), (_countCaption, _itemIcon, _popupAnchor), ())
};

/// The cell of something that is missing. A magnifier marks what the player can be shown the way to.
class UIBuyResourceItem : public UIResourceItem {
public:
    void RefreshIcon() override;

private:
    Ref<Node> _lupa;

    BOOST_DESCRIBE_CLASS(UIBuyResourceItem, (UIResourceItem), (), (), (_lupa))
};

}  // namespace game
