#pragma once

#include "game/interface/orbs/OrbKinds.h"

namespace engine {
class Animator;
class Text;
}  // namespace engine

namespace game {

/// The orb over the order board that calls the player: an order can be filled, or there is mail.
class UIOrbOrderBoard : public UIWorldAttachableForMoving {
public:
    enum class Occasions { Orders, Mail };

    void SetOccasion(Occasions value);

private:
    void Show(Cause cause) override;
    void Hide(Cause cause) override;
    bool ShrinksWithTheFarm() const override { return true; }
    void Play(std::string_view trigger);
    void HideAnimationEnd();

    Ref<Animator> _animator;
    Ref<Node> _iconCheck, _iconMail;

    BOOST_DESCRIBE_CLASS(UIOrbOrderBoard, (UIWorldAttachableForMoving), (), (),
                         (_animator, _iconCheck, _iconMail, HideAnimationEnd))
};

/// A word of thanks over the order board, until a window opens.
class UIOrbOrderBoardCompleted : public UIWorldAttachableForMoving {
public:
    /// With `aboveCall`, the word keeps clear of the board's other orb.
    void ShowAnim(bool aboveCall = false);
    void HideAnim();
    bool IsSpeaking() const;
    void UpdatePosition() override;

private:
    void Initialize() override;

    Ref<Animator> _animator;
    Ref<Text> _text;
    float _callHeight = 0;
    Vec2 _place{0};
    PendingCall _hiding;

    BOOST_DESCRIBE_CLASS(UIOrbOrderBoardCompleted, (UIWorldAttachableForMoving), (), (),
                         (_animator, _text, _callHeight))
};

}  // namespace game
