#pragma once

#include "game/interface/controls/lists/ScrollListItem.h"

namespace cfg {
struct Hero;
}

namespace engine {
class Animator;
class Image;
class Panel;
class Text;
}  // namespace engine

namespace game {

class FarmCharacter;
class FarmMixInfoSlot;
class UIButton;
class UIHeroAccountingView;
class UIProgressBar;

struct HeroAccountingScrollData : IScrollListItemData {
    HeroAccountingScrollData(const cfg::Hero& hero, UIHeroAccountingView& page) : Data(hero), Page(page) {}

    const cfg::Hero& Data;
    /// The page that owns this entry.
    UIHeroAccountingView& Page;
};

/// A hero on the heroes' page: level and experience of one who lives here, or what another still waits for.
class UIHeroAccountingItem : public ScrollListItem {
public:
    void SetContent(IScrollListItemData* data) override;

    const cfg::Hero* Data() const { return _hero; }
    UIButton* InfoButton() const { return _infoButton; }

private:
    void Initialize() override;
    /// The hero on the farm. Null for one who has not arrived.
    FarmCharacter* Character() const;
    void SetContentLocked();
    void ShowLevel(float barSeconds);
    /// Shows the price of the next level, with what the player has of it.
    void ShowPrice();
    void HandleLevelUp();
    /// Called by the clip of a new level when the number is to change.
    void Timeline_OnLevelBump();

    Ref<Panel> _cardBack;
    Ref<Node> _greyWhenLocked, _lockedInfo, _levelingInfo;
    Ref<Image> _heroIcon, _specIcon;
    Ref<Text> _nameText, _specCaption, _lockedCaption, _levelCaption;
    Ref<Node> _availableCaption, _levelingBubble, _flash;
    Ref<UIProgressBar> _levelBar;
    Ref<FarmMixInfoSlot> _priceProto;
    Ref<Animator> _levelAnimator;
    Ref<UIButton> _infoButton, _levelButton;

    const cfg::Hero* _hero = nullptr;
    Ref<UIHeroAccountingView> _parent;

    BOOST_DESCRIBE_CLASS(UIHeroAccountingItem, (ScrollListItem), (), (),
                         (_cardBack, _greyWhenLocked, _lockedInfo, _levelingInfo, _heroIcon, _specIcon, _nameText,
                          _specCaption, _lockedCaption, _levelCaption, _availableCaption, _levelingBubble, _flash,
                          _levelBar, _priceProto, _levelAnimator, _infoButton, _levelButton, Timeline_OnLevelBump))
};

}  // namespace game
