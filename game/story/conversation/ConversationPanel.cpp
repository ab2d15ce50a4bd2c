/*
 * Animates what surrounds a conversation: the text panel with its name plates, the farm's bubbles
 * and the dark bars. Each text or name passes through Rise, which brings the panel up if it is
 * down, and HideTextPanel lets it fade. Before a new movement starts, the tweens of the same owner
 * are stopped, so that two never pull at one node.
 */
#include "game/story/conversation/ConversationPanel.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/text/Text.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"

namespace game {
namespace {

constexpr float PanelSeconds = 0.25f;
constexpr float PanelDrop = 60;
constexpr float AnimDuration = 0.4f;
constexpr float AnimDistance = 140;
constexpr float BubblesSeconds = 0.5f;

}  // namespace

COMPONENT(TypeWriterTextEffect)
COMPONENT(ConversationPlayerNamePanel)
COMPONENT(ConversationPanel)
COMPONENT(ConversationPlayerFramesAnimation)

Text& TypeWriterTextEffect::Typed() const {
    return *Ref(GetNode()->Get<Text>());
}

void TypeWriterTextEffect::Type(std::string_view term) {
    Typed().SetTerm(term);
    // A count of 0 hides the whole text, while a negative one shows all of it and marks the typing
    // as complete.
    Typed().VisibleCharacters = 0;
    _seconds = 0;
}

bool TypeWriterTextEffect::IsComplete() const {
    return Typed().VisibleCharacters < 0;
}

void TypeWriterTextEffect::Skip() {
    Typed().VisibleCharacters = -1;
}

void TypeWriterTextEffect::Update(float deltaTime) {
    if (IsComplete())
        return;
    _seconds += deltaTime;
    // The count comes from the total time, so fractions aren't lost: after 0.1 seconds it is 7.5,
    // cut to 7. Adding whole characters per frame would run slow.
    Typed().VisibleCharacters = static_cast<int>(_seconds * CharactersPerSecond);
    if (Typed().VisibleCharacters >= Typed().CharacterCount())
        Skip();
}

void ConversationPlayerNamePanel::Show(std::string_view nameTerm) {
    // A speaker who goes on talking keeps the plate as it is, without another pop.
    if (GetNode()->IsActive() && _name->Term() == nameTerm)
        return;
    _name->SetTerm(nameTerm);
    GetNode()->SetActive(true);
    StopTweens(this);
    GetNode()->SetLocalScale(Vec3(0.7f));
    TweenScale(this, GetNode(), 1.0f, PanelSeconds).With(Ease::OutBack);
}

void ConversationPlayerNamePanel::Hide() {
    GetNode()->SetActive(false);
}

void ConversationPanel::SetSubtitleText(std::string_view term) {
    // Rise must come first, because it empties the text when the panel was down and would wipe out
    // the new term.
    Rise();
    _typeWriterTextEffect->Type(term);
}

void ConversationPanel::ShowLeftName(std::string_view term) {
    Rise();
    _rightNamePanel->Hide();
    _leftNamePanel->Show(term);
}

void ConversationPanel::ShowRightName(std::string_view term) {
    Rise();
    _leftNamePanel->Hide();
    _rightNamePanel->Show(term);
}

void ConversationPanel::HideAllNames() {
    Rise();
    _leftNamePanel->Hide();
    _rightNamePanel->Hide();
}

void ConversationPanel::Rise() {
    // The flag is set before HideAllNames runs below. That method calls Rise again, which now
    // returns at once instead of recursing forever.
    if (std::exchange(_textPanelWasShown, true))
        return;
    // Nothing of what was said before it sank.
    HideAllNames();
    _typeWriterTextEffect->GetNode()->Get<Text>()->SetText("");

    // This also stops a fade begun by HideTextPanel, which would switch the sheet off when it
    // completes.
    StopTweens(this);
    _sheet->SetActive(true);
    SetOpacity(_sheet, 0);
    _sheet->SetLocalPosition({0, -PanelDrop, 0});
    Fade(this, _sheet, 1, PanelSeconds / 2);
    TweenLocalPosition(this, _sheet, Coordinate::Y, 0, PanelSeconds).With(Ease::OutBack);
}

void ConversationPanel::HideTextPanel() {
    if (!std::exchange(_textPanelWasShown, false))
        return;
    // Text that is still being typed counts as complete from here on, so nobody waits for a panel
    // that is leaving.
    _typeWriterTextEffect->Skip();
    StopTweens(this);
    Fade(this, _sheet, 0, 2 * PanelSeconds).With(Ease::InQuad).OnComplete([this] { _sheet->SetActive(false); });
}

void ConversationPanel::SetEndTextMarker(bool isShown) {
    _endTextMarker->SetActive(isShown);
}

void ShowBubbles(bool areShown) {
    CanvasGroup* bubbles = UIManager::instance->OrbsGroup;
    StopTweens(bubbles);
    Fade(bubbles, bubbles->GetNode(), areShown ? 1 : 0, BubblesSeconds);
}

void ConversationPlayerFramesAnimation::Show() {
    // Bars that are half hidden have a share of 0.5 and need 0.2 seconds instead of 0.4.
    SlideTo(0, AnimDuration * _hiddenShare);
}

void ConversationPlayerFramesAnimation::Hide() {
    SlideTo(1, AnimDuration);
}

void ConversationPlayerFramesAnimation::SlideTo(float hiddenShare, float seconds) {
    StopTweens(this);
    Tween(this, _hiddenShare, hiddenShare, seconds, [this](float share) { Place(share); });
}

void ConversationPlayerFramesAnimation::Place(float hiddenShare) {
    // The share is stored at each step, so a slide that is interrupted continues from where the
    // bars are. 0 is fully in view; at 0.5 each bar is 70 units outside its place, and at 1 both
    // are switched off.
    _hiddenShare = hiddenShare;
    RectFrame::Of(_top.Get()).SetAnchoredPosition({0, hiddenShare * AnimDistance});
    RectFrame::Of(_bottom.Get()).SetAnchoredPosition({0, -hiddenShare * AnimDistance});
    _top->SetActive(hiddenShare < 1);
    _bottom->SetActive(hiddenShare < 1);
}

}  // namespace game
