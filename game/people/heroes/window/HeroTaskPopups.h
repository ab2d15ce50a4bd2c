#pragma once

#include <string>
#include <vector>

#include "engine/core/LinkTo.h"
#include "engine/motion/Tween.h"
#include "game/interface/UIBase.h"

namespace cfg {
struct HeroSpecialization;
}

namespace engine {
class Image;
class Panel;
class Text;
}  // namespace engine

namespace game {

class IHeroTarget;
class RewardInfo;
class UIButton;
class UIItemTooltip;
class UIResourceItem;

/// A bubble of the heroes' menu. While it is faded out, taps go through it.
class UIHeroBubble : public UIBase {
public:
    void Toggle(bool show, bool instant);

private:
    /// Whether the bubble also grows as it fades in, and shrinks as it fades out.
    bool _grows = false;
    RunningTween _fade;

    BOOST_DESCRIBE_CLASS(UIHeroBubble, (UIBase), (), (), (_grows))
};

/// The bubble over the selected card: what clearing a place brings, and how long it takes that hero.
class UIHeroTaskPopup : public UIHeroBubble {
public:
    void SetTarget(const IHeroTarget& blocker);
    void SetTime(float seconds);

private:
    Ref<Text> _timeLeft;
    Ref<UIResourceItem> _rewardProto;
    Ref<Node> _rewardList;
    Ref<UIItemTooltip> _tooltip;

    BOOST_DESCRIBE_CLASS(UIHeroTaskPopup, (UIHeroBubble), (), (), (_timeLeft, _rewardProto, _rewardList, _tooltip))
};

/// The bubble over a house or a communal building: what its people ask for, and what they give for it.
class UIHeroHouseTaskPopup : public UIHeroBubble {
public:
    /// Raised when the player turns the request down.
    Event<> OnCloseClick;

    void SetTarget(const IHeroTarget& target, const cfg::HeroSpecialization& specialization);

private:
    void Initialize() override;

    Ref<Text> _request;
    std::vector<Ref<RewardInfo>> _rewardViews;
    Ref<UIButton> _declineButton;
    /// Shown for a request that only some heroes can answer.
    Ref<Image> _specializationImage;
    Ref<Panel> _bubbleBackgroundImage;
    LinkTo<Look> _bubbleDefaultBackgroundSprite, _bubbleSpecialBackgroundSprite;

    BOOST_DESCRIBE_CLASS(UIHeroHouseTaskPopup, (UIHeroBubble), (), (),
                         (_request, _rewardViews, _declineButton, _specializationImage, _bubbleBackgroundImage,
                          _bubbleDefaultBackgroundSprite, _bubbleSpecialBackgroundSprite))
};
REQUIRED(UIHeroHouseTaskPopup, _bubbleDefaultBackgroundSprite, _bubbleSpecialBackgroundSprite)

}  // namespace game
