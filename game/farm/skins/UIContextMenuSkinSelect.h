#pragma once

#include <vector>

#include "game/core/utils/ComponentObjectPool.h"
#include "game/farm/skins/UISkinItem.h"
#include "game/interface/overlays/UIContextMenuBase.h"

namespace game {

class SkinSelectableComponentView;
class UIScrollRect;

/// A strip with the looks of the building that is picked up. A tap tries one on, and a tooltip sells or applies it.
class UIContextMenuSkinSelect : public UIContextMenuBase, public HoverHandler {
public:
    void SetContent(SkinSelectableComponentView& selectableSkin);

    PrevWindow AsSource() const override { return PrevWindow::BuildingSkin; }
    void HandleDeactivationStarted() override;

private:
    void Initialize() override;
    void Opened() override;
    /// A finger on the strip doesn't move the farm.
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

    UISkinItem* CreateSkinItem();
    void SetCurrentSkin(UISkinItem& item);
    /// Has the building try a look on. Null drops the selection, and the building keeps what it wears.
    void SelectSkinItem(UISkinItem* item);
    void ShowTooltip();
    void FillTooltip(const UISkinItem& item);
    void ToggleTooltip(bool doShow, bool instant);
    void ToggleScroll(bool doShow);
    float HiddenX() const;

    void HandleSkinApplied();
    void HandleSkinBuy();

    Ref<Node> _scrollTransform, _tooltipRoot;
    Ref<UIScrollRect> _view;
    Ref<UISkinItem> _skinItemPrototype;
    Ref<CanvasGroup> _tooltipCanvas;
    Ref<Text> _styleName, _selectedCaption;
    Ref<UIButton> _buyButton, _selectButton;

    ComponentObjectPool<UISkinItem> _skinItemsPool{[this] { return CreateSkinItem(); }};
    Ref<SkinSelectableComponentView> _skinComponent;
    Ref<UISkinItem> _lastSelected, _current;
    float _originalX = 0;
    float _prevScrollY = 0;
    RunningTween _slide, _tooltipFade;
    PendingCall _tooltipSwitch;
    Own<Object> _scrollLock;

    BOOST_DESCRIBE_CLASS(UIContextMenuSkinSelect, (UIContextMenuBase), (), (),
                         (_scrollTransform, _tooltipRoot, _view, _skinItemPrototype, _tooltipCanvas, _styleName,
                          _selectedCaption, _buyButton, _selectButton))
};

}  // namespace game
