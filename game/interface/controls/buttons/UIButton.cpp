#include "game/interface/controls/buttons/UIButton.h"

#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Sounds.h"
#include "game/configuration/documents/Values.h"
#include "game/core/SoundEngine.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UIButton)

namespace {

constexpr float LeastTouchSize = 90;

/// The popup that says that the configuration cannot be read has buttons too.
const cfg::UiSettings& Settings() {
    static const cfg::UiSettings none;
    return DB::instance ? DB::UiSettings() : none;
}

Vec3 PressedScale() {
    const auto& scale = Settings().ButtonScaleDown;
    return scale ? Vec3(scale->X, scale->Y, scale->Z) : UIButton::PointerDefaultScale;
}

}  // namespace

void UIButton::Created() {
    if (_look) {
        _face = GetNode()->Add<ButtonFace>(*_look);
        if (_tutorialHandParent)
            RectFrame::Of(_tutorialHandParent).SetIgnoresLayout(true);
    }
    if (!_term.empty())
        SetTerm(std::string(_term), _parameters);
    else if (!_text.empty())
        SetText(std::string(_text));
    if (!_icon.empty())
        SetIcon(std::string(_icon));

    _touchArea = GetNode()->Add<HitArea>();
    _touchArea->Frame().OnResized.Add(this, &UIButton::FitTouchArea);
    FitTouchArea();

    UIComponentBase::Created();
    if (!_enabled)
        SetEnabled(false);
}

void UIButton::Enabled() {
    UIComponentBase::Enabled();
    // A list that fills itself anew switches its buttons off and on, and the player sees nothing of that.
    if (Clock::FrameNumber() != _hiddenInFrame)
        _shownAt = Clock::Time();
    if (!_useScaleAnimation)
        return;
    StopTweens(ScaleTarget());
    ScaleTarget()->SetLocalScale(PointerDefaultScale);
}

void UIButton::Disabled() {
    UIComponentBase::Disabled();
    _hiddenInFrame = Clock::FrameNumber();
    _pressed = _downAnimationFlag = false;
    ShowPressed(false);
}

void UIButton::SetEnabled(bool isEnabled) {
    if (std::exchange(_cachedEnabled, isEnabled) == isEnabled)
        return;
    _enabled = isEnabled;
    Preload();
    SetClickFlag(isEnabled);
    SetVisualEnabled(isEnabled);
}

UIButton::DisableTypes UIButton::LookOfDisabled() const {
    return _disableType.value_or(_face ? DisableTypes::GrayScale : DisableTypes::Transparent);
}

void UIButton::SetVisualEnabled(bool isEnabled) {
    switch (LookOfDisabled()) {
        case DisableTypes::Transparent: return SetTransparent(isEnabled);
        case DisableTypes::SpriteSwap:
            return ShowSprite(TargetGraphics(), isEnabled ? _defaultSprite : _disabledSprite);
        case DisableTypes::GrayScale:
            for (Graphic* graphic : GetNode()->GetAllBelow<Graphic>(Search::All)) {
                // A face has a warm grey of its own, for its panel and its texts.
                if (!_face || dynamic_cast<Image*>(graphic))
                    graphic->Greyscale = isEnabled ? 0 : 1;
            }
            if (_face)
                _face->SetAvailable(isEnabled);
            return;
        case DisableTypes::None: return;
    }
}

void UIButton::SetTerm(std::string_view term, std::vector<std::string> parameters) {
    _term = term;
    _parameters = std::move(parameters);
    if (Text* caption = Caption())
        caption->SetTerm(_term, _parameters);
}

void UIButton::SetText(std::string_view text) {
    _text = text;
    _term.clear();
    if (Text* caption = Caption())
        caption->SetText(_text);
}

void UIButton::SetIcon(std::string_view picture) {
    _icon = picture;
    ShowSprite(Icon(), _icon);
}

Text* UIButton::Caption() const {
    return _face ? &_face->Caption() : GetNode()->GetBelow<Text>(Search::All);
}

Image* UIButton::Icon() const {
    return _face ? &_face->Icon() : GetNode()->GetBelow<Image>(Search::All);
}

void UIButton::SetColor(ButtonColor color) {
    if (!_face)
        return;
    _look->Color = color;
    _face->SetColor(color);
}

Graphic* UIButton::TargetGraphics() {
    for (Graphic* graphic : GetNode()->GetAllBelow<Graphic>(Search::All)) {
        if (!_targetGraphics && !dynamic_cast<HitArea*>(graphic))
            _targetGraphics = graphic;
    }
    return _targetGraphics;
}

Node* UIButton::TutorialHandParent() {
    if (!_tutorialHandParent) {
        _tutorialHandParent = Node::Create("HandAnchor", GetNode());
        RectFrame::Of(_tutorialHandParent).SetIgnoresLayout(true);
    }
    return _tutorialHandParent;
}

void UIButton::PlaySound() const {
    if (_playSound)
        SoundEngine::PlaySound(Settings().ButtonTapSound);
}

bool UIButton::MayBePressed() const {
    return AlwaysAvailable || MayClick(*GetNode());
}

void UIButton::OnPointerDown(const PointerEvent& event) {
    // A button that the tap before has brought up under the finger has not been seen yet.
    const bool isUnseen = !AlwaysAvailable && UIManager::instance && UIManager::instance->IsSecondTapFor(_shownAt);
    if (isUnseen || !MayBePressed())
        return;
    UIComponentBase::OnPointerDown(event);
    if (!IsRunning())
        return;
    _pressed = _downAnimationFlag = true;
    ScaleDown();

    // In a list that scrolls, the button travels with the finger; but it will not be clicked, and should not look so.
    _watchingFinger.Remove();
    _watchingFinger = Clock::OnTick().Add(WhileActive(), [this, start = event.Position] {
        if (glm::distance(Input::PointerPosition(), start) >= Input::DragThreshold())
            EndPressAnimation();
    });
}

void UIButton::OnPointerUp(const PointerEvent& event) {
    EndPressAnimation();
    if (_pressed && MayBePressed())
        UIComponentBase::OnPointerUp(event);
    else
        StopDetectLongTap();
}

void UIButton::OnPointerClick(const PointerEvent& event) {
    if (std::exchange(_pressed, false))
        UIComponentBase::OnPointerClick(event);
}

void UIButton::OnPointerExit(const PointerEvent& /*event*/) {
    EndPressAnimation();
    if (std::exchange(_pressed, false) && MayBePressed())
        OnExit.Raise();
}

void UIButton::ScaleDown() {
    if (!_useScaleAnimation || !ReceiveClicks || !_downAnimationFlag)
        return;
    StopTweens(ScaleTarget());
    ScaleTarget()->SetLocalScale(PressedScale());
    ShowPressed(true);
}

void UIButton::ScaleUp() {
    // A button that was locked under the finger is still shrunk, and comes back too.
    if (!std::exchange(_isShrunk, false) && (!_useScaleAnimation || !ReceiveClicks))
        return;
    ShowPressed(false);
    ScaleTarget()->SetLocalScale(PressedScale());
    TweenScale(this, ScaleTarget(), PointerDefaultScale, Settings().ButtonScaleTime).With(Ease::OutBack);
}

void UIButton::EndPressAnimation() {
    _watchingFinger.Remove();
    if (std::exchange(_downAnimationFlag, false))
        ScaleUp();
}

void UIButton::ShowPressed(bool isPressed) {
    _isShrunk = isPressed;
    if (_face)
        _face->SetPressed(isPressed);
    FitTouchArea();
}

void UIButton::FitTouchArea() {
    if (!_touchArea)
        return;
    const Vec2 size = _touchArea->Frame().Size();
    Vec2 touched = glm::max(size, _face ? _face->TouchSize() : LeastTouchSize);
    // A pressed button keeps its touch area, or it would shrink away from under a finger at its edge.
    if (_isShrunk)
        touched /= Vec2(PressedScale());
    const Vec2 padding = (touched - size) / 2.0f;
    _touchArea->TouchPadding = {padding.x, padding.y, padding.x, padding.y};
}

void UIButton::ForceSizeToChild(Vec2 offset) {
    _sizing.Remove();
    _sizing = OnAfterLayout().AddOnce(this, [this, offset] { SizeToChild(offset); });
}

void UIButton::SizeToChild(Vec2 offset) {
    if (!_boundTarget)
        return;
    LayOutNow(_boundTarget);
    std::optional<Rect> content;
    for (Node* child : _boundTarget->Children()) {
        if (const RectFrame* frame = child->IsActive() ? RectFrame::Find(child) : nullptr) {
            const Rect bounds = frame->BoundsIn(*_boundTarget);
            content = Union(content.value_or(bounds), bounds);
        }
    }
    if (!content)
        return;
    RectFrame& frame = RectFrame::Of(this);
    frame.SetWidth(content->Size().x + 2 * offset.x);
    _boundTarget->SetLocalPosition({frame.Area().Center().x - content->Center().x, _boundTarget->LocalPosition().y, 0});
}

}  // namespace game
