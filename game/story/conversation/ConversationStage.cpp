#include "game/story/conversation/ConversationStage.h"

#include "engine/draw/visuals/Veils.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/GameData.h"
#include "game/configuration/documents/Characters.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/story/conversation/Speaker.h"

namespace game {
namespace {

constexpr float SpeakerScale = 1.25f;
constexpr float SpeakerHeight = 68;
constexpr Color ListenerShade{0.72f, 0.7f, 0.7f, 1};
constexpr float EffectSeconds = 0.3f;
/// Of the canvas, which is higher on screens narrower than 16:9.
constexpr float UsualHeight = 1080;

}  // namespace

COMPONENT(DialogCharacterEmotion)
COMPONENT(ConversationStage)

const cfg::ConversationCharacter* FindSpeaker(const GameData& documents, std::string_view id) {
    for (const cfg::ConversationCharacter& character : documents.GetConversationCharacters()) {
        if (EqualsIgnoringCase(character.Id, id))
            return &character;
    }
    return nullptr;
}

void DialogCharacterEmotion::Created() {
    _offset->SetLocalScale(Vec3(0));
    TweenScale(this, _offset, 1.0f, EffectSeconds).With(Ease::OutBack);
}

void DialogCharacterEmotion::Mirror() {
    _offset->SetLocalPosition(_offset->LocalPosition() * Vec3(-1, 1, 1));
    for (Image* picture : _offset->GetAllBelow<Image>())
        picture->Mirrored = _flip;
}

void DialogCharacterEmotion::Hide() {
    StopTweens(this);
    TweenScale(this, _offset, 0.0f, EffectSeconds).With(Ease::InBack).OnComplete([this] { GetNode()->Destroy(); });
}

// People

ConversationStage::Actor* ConversationStage::ActorOf(const Character& character) {
    const auto found = std::ranges::find(_currentActors, &character, &Actor::Person);
    return found != _currentActors.end() ? &*found : nullptr;
}

template <class Predicate>
void ConversationStage::Dismiss(Predicate isToGo) {
    for (Actor& actor : _currentActors) {
        if (!isToGo(actor))
            continue;
        Step(actor, false);
        Fade(actor.Stand, actor.Stand, 0, StepSeconds);
        actor.Stand->DestroyAfter(StepSeconds);
    }
    std::erase_if(_currentActors, isToGo);
}

void ConversationStage::ShowCharacter(const Character& character, std::string_view effect,
                                      ConversationPosition position) {
    // One who changes his place fades at the old one, as does whoever stood at the new one.
    Dismiss([&](const Actor& actor) { return (actor.Person == &character) != (actor.Position == position); });
    if (!ActorOf(character)) {
        Node* stand = Node::Create(character.Id, _positions.at(static_cast<size_t>(position)));
        SetOpacity(RectFrame::Of(stand).GetNode(), 0);
        auto* clip = Instantiate<Speaker>(character.PrefabPath, stand);
        if (!clip)
            return stand->Destroy();
        _currentActors.push_back({&character, position, stand, clip});
        LetInWhoHasAFace();
    }

    Actor& actor = *ActorOf(character);
    if (actor.Effect)
        actor.Effect->GetNode()->Destroy();
    if (effect == NoEffect)
        return;
    actor.Effect =
        Instantiate<DialogCharacterEmotion>(fmt::format("{}{}", DialogCharacterEmotion::Folder, effect), actor.Stand);
    if (actor.Effect && IsOnTheRight(position))
        actor.Effect->Mirror();
}

void ConversationStage::LetInWhoHasAFace() {
    const auto isPainted = [](const Image* image) { return image->Picture().empty() || image->GetTexture(); };
    for (Actor& actor : _currentActors) {
        if (actor.HasEntered || !std::ranges::all_of(actor.Stand->GetAllBelow<Image>(Search::All), isPainted))
            continue;
        actor.HasEntered = true;
        Fade(actor.Stand, actor.Stand, 1, StepSeconds);
    }
}

void ConversationStage::HideCharacter(const Character& character) {
    Dismiss([&](const Actor& actor) { return actor.Person == &character; });
}

void ConversationStage::HideAllCharacters() {
    Dismiss([](const Actor&) { return true; });
}

void ConversationStage::MoveCharacter(const Character& character, Vec3 localPosition, float seconds) {
    if (const Actor* actor = ActorOf(character))
        TweenLocalPosition(actor->Stand, actor->Clip->GetNode(), localPosition, seconds);
}

void ConversationStage::SetCharacterSequence(const Character& character, std::string_view mood) {
    if (const Actor* actor = ActorOf(character))
        actor->Clip->PlayAnimation(mood, true);
}

void ConversationStage::Focus(const Character& character) {
    for (Actor& actor : _currentActors)
        Step(actor, actor.Person == &character);
}

void ConversationStage::UnFocus(const Character& character) {
    if (Actor* actor = ActorOf(character))
        Step(*actor, false);
}

void ConversationStage::FocusClear() {
    for (Actor& actor : _currentActors)
        Step(actor, false);
}

void ConversationStage::MoveMouths(bool isTyping) {
    for (const Actor& actor : _currentActors) {
        // The open mouth lies over the face, and would show as a patch on one who is still half transparent.
        const bool hasCome = actor.Stand->Get<CanvasGroup>()->Opacity > 0.7f;
        actor.Clip->MoveMouth(isTyping && hasCome && actor.IsForward);
    }
}

void ConversationStage::Step(Actor& actor, bool isForward) {
    actor.IsForward = isForward;
    StopTweens(actor.Clip);
    actor.Clip->DOColor(isForward ? Color() : ListenerShade, StepSeconds);
    TweenScale(actor.Clip, actor.Stand, isForward ? SpeakerScale : 1, StepSeconds);
    TweenLocalPosition(actor.Clip, actor.Stand, Coordinate::Y, isForward ? SpeakerHeight : 0, StepSeconds);
    if (isForward)
        return;
    // A listener holds still, or he would draw the eye from the speaker.
    actor.Clip->MoveMouth(false);
    actor.Clip->PlayAnimation("idle", true);
    if (const Ref effect = std::exchange(actor.Effect, nullptr))
        effect->Hide();
}

void ConversationStage::Update(float deltaTime) {
    LetInWhoHasAFace();
    const float step = (_currentActors.empty() ? -deltaTime : deltaTime) / StepSeconds;
    const float mix = std::clamp(_blur->Mix + step, 0.0f, 1.0f);
    if (std::exchange(_blur->Mix, mix) == 0 && mix == 0)
        return;
    // A window's blur stays in charge for as long as the window is open.
    _blur->GetNode()->SetActive(mix > 0 && !UIManager::instance->GetTopWithBlur());
    _shade->SetActive(mix > 0);
    SetOpacity(_shade, mix);
    // People stand at the screen's lower edge, and what is shown between them keeps to their height.
    const float surplus = RectFrame::Of(_background.Get()).Height() - UsualHeight;
    if (_spriteImage)
        _spriteImage->GetNode()->SetLocalPosition(_spritePlace - Vec3(0, mix * surplus / 2, 0));
}

// Pictures

Image* ConversationStage::AddPicture(std::string_view path) {
    Image* picture = Node::Create("Picture", _background)->Add<Image>();
    picture->TakesPointer = false;
    picture->SetPicture(path);
    SetOpacity(picture->GetNode(), 0);
    Fade(picture, picture->GetNode(), 1, PictureSeconds);
    return picture;
}

void ConversationStage::Dissolve(Ref<Image>& picture) {
    if (const Ref leaving = std::exchange(picture, nullptr)) {
        StopTweens(leaving);
        Fade(leaving, leaving->GetNode(), 0, PictureSeconds);
        leaving->GetNode()->DestroyAfter(PictureSeconds);
    }
}

void ConversationStage::ShowBackground(std::string_view path) {
    HideBackground();
    _backgroundImage = AddPicture(path);
    _backgroundImage->GetNode()->SetAsFirstSibling();
    // The frame is wider than any picture, so that a picture fits its height.
    constexpr float WidestShape = 10;
    _backgroundImage->Frame().SetSize(Vec2(WidestShape, 1) * RectFrame::Of(_background.Get()).Height());
}

void ConversationStage::ShowSprite(std::string_view path, Vec3 localPosition, Vec3 localScale) {
    HideSprite();
    _spriteImage = AddPicture(path);
    _spriteImage->SetNativeSize();
    _spriteImage->GetNode()->SetLocalPosition(localPosition);
    _spritePlace = localPosition;
    _spriteImage->GetNode()->SetLocalScale(localScale);
}

void ConversationStage::FadeIn(float seconds, Ease ease) {
    _lightsUp.Cancel();
    StopTweens(_fadeRenderer);
    _fadeRenderer->SetActive(true);
    Fade(_fadeRenderer, _fadeRenderer, 1, seconds).With(ease);
}

void ConversationStage::FadeOut(float seconds, Ease ease) {
    // However slow the fade, nobody is kept in the dark for longer.
    constexpr float LongestDarkness = 0.75f;
    StopTweens(_fadeRenderer);
    Fade(_fadeRenderer, _fadeRenderer, 0, seconds).With(ease);
    _lightsUp.Cancel();
    _lightsUp = DelayedCall(this, LongestDarkness, [this] { _fadeRenderer->SetActive(false); });
}

void ConversationStage::Close() {
    HideBackground();
    HideSprite();
    HideAllCharacters();
    FadeOut(StepSeconds, Ease::Linear);
}

}  // namespace game
