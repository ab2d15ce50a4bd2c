#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/LinkTo.h"
#include "engine/ui/Graphic.h"
#include "game/interface/UIComponentBase.h"
#include "game/interface/controls/buttons/ButtonFace.h"

namespace game {

/// What the player presses. It shrinks under the finger, sounds, and is hit in at least 90 × 90 units.
///
///     <UIButton name="_collect" term="Beehive_collect" look="green"/>      without a size, as wide as its caption
///     <UIButton look="orange-small" icon="Signs/gem" text="4"/>            ButtonFace.h tells the looks
///     <UIButton look="blue-square" icon="Signs/gear"/>
///     <UIButton look="close" at="top-right"/>                              hangs over its parent's corner
///
/// With a look, its children follow the caption in one row, unless they `ignore-layout`; a text among them with a
/// button's style is kept in the button's own. Without a look it shows only what its template puts into it.
class UIButton : public UIComponentBase, public HoverHandler {
public:
    enum class DisableTypes { Transparent, SpriteSwap, GrayScale, None };
    BOOST_DESCRIBE_NESTED_ENUM(DisableTypes, Transparent, SpriteSwap, GrayScale, None)

    static inline const Vec3 PointerDefaultScale{1};

    /// Raised when the finger slides off while the button is pressed.
    Event<> OnExit;

    /// Whether the button is enabled and its node is switched on.
    bool IsEnabled() const { return _cachedEnabled && GetNode()->IsActive(); }
    /// Enables or disables the button. While it is disabled, a click raises `OnLockedClick`. In templates
    /// `enabled="false"`.
    void SetEnabled(bool isEnabled) override;
    /// Lets the button look enabled or disabled, but doesn't make it so. Unless the template has a `disable-type`, a
    /// button with a look turns grey and any other transparent.
    void SetVisualEnabled(bool isEnabled);
    /// Whether it looks disabled by turning grey.
    bool TurnsGrey() const { return LookOfDisabled() == DisableTypes::GrayScale; }

    /// Whether the Escape key presses the button: a red cross, or one that its template marks `is-way-out`.
    bool IsWayOut() const { return _isWayOut || (_look && _look->Form == ButtonForm::Close); }

    // Texts and icon. A button without a look uses the first text and the first image within it.

    void SetTerm(std::string_view term, std::vector<std::string> parameters = {});
    void SetText(std::string_view text);
    void SetIcon(std::string_view picture);
    Text* Caption() const;
    Image* Icon() const;
    void SetColor(ButtonColor color);

    /// The graphic whose sprite is swapped: the first one, unless the template names another.
    virtual Graphic* TargetGraphics();
    Node* ScaleTarget() const { return _scaleTarget ? _scaleTarget.Get() : GetNode(); }
    /// The node at which a pointing hand belongs: the middle, unless the template names a place.
    Node* TutorialHandParent();

    void ScaleDown();
    void ScaleUp();
    void PlaySound() const;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& /*event*/) override {}
    void OnPointerExit(const PointerEvent& event) override;

    // Only tests call this at present.

    /// Makes the button as wide as what `_boundTarget` holds, with `offset.x` on each side, and puts that in its
    /// middle. It happens after the next layout pass. A button with a look doesn't need it.
    void ForceSizeToChild(Vec2 offset);

    // Nothing calls this at present.

    void SetScaleAnimation(bool isEnable) { _useScaleAnimation = isEnable; }

protected:
    void PointerClicked() override { PlaySound(); }

    // An override calls its base.
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    DisableTypes LookOfDisabled() const;
    bool MayBePressed() const;
    void EndPressAnimation();
    void ShowPressed(bool isPressed);
    void FitTouchArea();
    void SizeToChild(Vec2 offset);

    std::optional<ButtonLook> _look;
    std::string _term, _text;
    LinkTo<Texture> _icon;
    std::vector<std::string> _parameters;
    bool _enabled = true;
    bool _isWayOut = false;
    std::optional<DisableTypes> _disableType;
    LinkTo<Graphic> _defaultSprite, _disabledSprite;
    bool _playSound = true;
    bool _useScaleAnimation = true;
    OptionalRef<Node> _scaleTarget;
    OptionalRef<Graphic> _targetGraphics;
    OptionalRef<Node> _tutorialHandParent;
    OptionalRef<Node> _boundTarget;

    Ref<ButtonFace> _face;
    Ref<HitArea> _touchArea;
    bool _cachedEnabled = true;
    double _shownAt = -1;
    int64_t _hiddenInFrame = -1;
    bool _pressed = false;
    bool _downAnimationFlag = false;
    bool _isShrunk = false;
    Subscription _watchingFinger;
    Subscription _sizing;

    BOOST_DESCRIBE_CLASS(UIButton, (UIComponentBase), (), (),
                         (_look, _term, _text, _icon, _parameters, _enabled, _isWayOut, _disableType, _defaultSprite,
                          _disabledSprite, _playSound, _useScaleAnimation, _scaleTarget, _targetGraphics,
                          _tutorialHandParent, _boundTarget))
};

}  // namespace game
