#pragma once

#include <vector>

#include "game/economy/rewards/RewardObject.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace engine {
class GridLayout;
}

namespace game {

class UIButton;
class UIItemTooltip;
class UIResourceItem;
class UIRewardResourceItem;

/// Shows a reward that has been granted already, as a grid of cards: what is new, then goods, then currencies.
/// Those fly to their counters as it closes.
///
///     UIManager::instance->EnqueueWindow<UIWindowReward>()->SetContent(reward);
class UIWindowReward : public UIWindowBase {
public:
    virtual void SetContent(const RewardObject& reward);

    UIButton* ButtonOk() const { return _buttonOk; }
    /// Lets the currencies fly to their counters as the window closes.
    virtual void ShowAnimation();
    void HandleDeactivationStarted() override;

protected:
    void Initialize() override;
    /// An override calls its base.
    void Opened() override;
    void HandleClose() override { ButtonOkClicked(); }

    virtual bool NeedToPlayRewardSound() const { return true; }
    /// Whether things that become available are marked as new.
    virtual bool MarksUnlocks() const { return true; }
    /// Lets the cards pop in one after the other, from `delay` seconds on.
    void PopInCards(float delay);

private:
    bool IsGranted(const GameDataItemWrapper& entry) const;
    void ShowCards(const std::vector<GameDataItemWrapper>& entries);
    void UpdateLayout(int cards);
    void ShowPopup(UIResourceItem* card);
    void ButtonOkClicked();

    Ref<UIButton> _buttonOk;
    Ref<UIRewardResourceItem> _itemPrefab;
    Ref<GridLayout> _grid;
    Ref<UIItemTooltip> _popup;
    /// The room for all cards together. They shrink until they fit, so that all are always seen.
    Vec2 _largestRoom{1160, 330};
    bool _showCurrency = true;

    RewardObject _rewardObject;
    std::vector<Ref<UIRewardResourceItem>> _elements;
    bool _clicked = false;
    bool _isShopWaiting = false;

    BOOST_DESCRIBE_CLASS(UIWindowReward, (UIWindowBase), (), (),
                         (_buttonOk, _itemPrefab, _grid, _popup, _largestRoom, _showCurrency))
};

}  // namespace game
