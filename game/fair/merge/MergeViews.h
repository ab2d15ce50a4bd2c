#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/core/LinkTo.h"
#include "engine/input/Pointer.h"
#include "game/fair/merge/MergeBoard.h"

namespace engine {
class Animator;
class Body;
class Image;
class Particles;
class Sprite;
class Text;
}  // namespace engine

namespace game {

/// The worth and the look of the tiles of one level.
struct MergeInfo {
    int Score = 0;
    LinkTo<Texture> Picture;
    Color Paper;
};
BOOST_DESCRIBE_STRUCT(MergeInfo, (), (Score, Picture, Paper))
REQUIRED(MergeInfo, Score, Picture, Paper)

/// A tile: a pastry in its paper case.
class MergeElement : public Component {
public:
    int Value = 0;

    void Init(int level, const MergeInfo& look);
    void AddMergeEffect();

private:
    Ref<Body> _paper;
    Ref<Sprite> _item;
    Ref<Animator> _animator;
    Ref<Particles> _dust;

    BOOST_DESCRIBE_CLASS(MergeElement, (Component), (), (), (_paper, _item, _animator, _dust))
};

/// A line of the price list beside the board. It lights up once such a tile has been seen.
class PrizeElement : public Component {
public:
    void SetElement(const MergeInfo& level, bool isGift);
    void AddStarEffect();

private:
    Ref<Image> _icon;
    Ref<Text> _worthText;
    Ref<Node> _gift, _highlight, _star;

    BOOST_DESCRIBE_CLASS(PrizeElement, (Component), (), (), (_icon, _worthText, _gift, _highlight, _star))
};

/// Makes one swipe of each touch that moves far enough.
class SwipeCatcher : public Component, public DragHandler {
public:
    Event<Merge2048::Direction> OnSwipe;

private:
    void OnBeginDrag(const PointerEvent& /*event*/) override { _isSwiping = true; }
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& /*event*/) override {}

    /// As a share of the screen's height: a tenth of a cell.
    float _minSwipeLength = 0.018f;
    bool _isSwiping = false;

    BOOST_DESCRIBE_CLASS(SwipeCatcher, (Component), (), (), (_minSwipeLength))
};

}  // namespace game
