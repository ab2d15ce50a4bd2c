#pragma once

#include <vector>

#include "game/interface/overlays/UIWindowBase.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class UIButton;
class UIProgressBar;
class UIRequestItemBig;
class UIRequestListItem;
class UIRequestRewardItem;
struct OrderBoardContent;
struct OrderContent;

/// The order board: a card for each of the neighbours' orders, and the selected one in full.
class UIWindowRequestList : public UIWindowBase {
public:
    /// In the order of their places.
    std::vector<Ref<UIRequestListItem>> Stickers;
    Ref<UIRequestListItem> CurrentlySelected;
    int RowLength = 3;

    WindowLoadType LoadType() const override { return WindowLoadType::WarmUp; }
    HudHiding HidesOfHud() const override { return HudHiding::AllButCounters; }
    PrevWindow AsSource() const override { return PrevWindow::OrderBoard; }

    void SetContent(const OrderBoardContent& board);
    /// The first order that can be delivered, else the first of all.
    void SelectRequest();

protected:
    void Initialize() override;

private:
    void Place(UIRequestListItem& card, int index);
    void Select(UIRequestListItem* card);
    void OpenDetails(const OrderContent& order);

    Ref<Node> _cardHolder;
    Ref<UIRequestListItem> _cardPrefab;
    Vec2 _spacing{0};

    Ref<Node> _details, _itemHolder, _rewardHolder;
    Ref<Image> _portrait;
    Ref<Text> _requesterName, _bark;
    Ref<UIRequestItemBig> _itemPrefab;
    Ref<UIRequestRewardItem> _rewardPrefab;
    Ref<UIButton> _acceptButton, _removeButton, _tooltipButton;
    Ref<UIProgressBar> _progressBar;

    BOOST_DESCRIBE_CLASS(UIWindowRequestList, (UIWindowBase), (RowLength), (),
                         (_cardHolder, _cardPrefab, _spacing, _details, _itemHolder, _rewardHolder, _portrait,
                          _requesterName, _bark, _itemPrefab, _rewardPrefab, _acceptButton, _removeButton,
                          _tooltipButton, _progressBar))
};

}  // namespace game
