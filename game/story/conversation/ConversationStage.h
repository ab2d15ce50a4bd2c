#pragma once

#include <string_view>
#include <vector>

#include "engine/motion/Ease.h"
#include "engine/scene/Component.h"
#include "engine/time/Clock.h"
#include "game/Game.h"

namespace cfg {
struct ConversationCharacter;
}

namespace engine {
class Backdrop;
class Image;
}  // namespace engine

namespace game {

class GameData;
class Speaker;

BOOST_DEFINE_ENUM_CLASS(ConversationPosition, Left, Right, Center, LeftCenter, RightCenter)

inline bool IsOnTheRight(ConversationPosition position) {
    return position == ConversationPosition::Right || position == ConversationPosition::RightCenter;
}

/// By his id in any letter case; none for a stranger.
const cfg::ConversationCharacter* FindSpeaker(const GameData& documents, std::string_view id);

/// A heart, a light bulb, a drop of sweat: what shows beside a speaker's head.
class DialogCharacterEmotion : public Component {
public:
    static constexpr std::string_view Folder = "Prefabs/Emotions/";

    /// For a speaker on the right: it goes to the other side of his head.
    void Mirror();
    /// It shrinks, and destroys itself.
    void Hide();

private:
    void Created() override;

    Ref<Node> _offset;
    /// Its picture is mirrored with it.
    bool _flip = false;

    BOOST_DESCRIBE_CLASS(DialogCharacterEmotion, (Component), (), (), (_offset, _flip))
};

/// The people and pictures of a conversation. The farm behind is blurred for as long as somebody stands here.
/// What concerns one who is not on the stage does nothing.
class ConversationStage : public Component {
public:
    using Character = cfg::ConversationCharacter;
    static constexpr const char* NoEffect = "None";
    /// How long people take to come, to go and to step forward; how long pictures take.
    static constexpr float StepSeconds = 0.5f;
    static constexpr float PictureSeconds = 1;

    /// Whoever else stands there goes.
    void ShowCharacter(const Character& character, std::string_view effect, ConversationPosition position);
    void HideCharacter(const Character& character);
    void HideAllCharacters();
    void MoveCharacter(const Character& character, Vec3 localPosition, float seconds);
    void SetCharacterSequence(const Character& character, std::string_view mood);
    /// He steps forward, and the others back into the shade.
    void Focus(const Character& character);
    void UnFocus(const Character& character);
    void FocusClear();
    /// To be told in each frame whether a line is being typed: whoever stands forward says it.
    void MoveMouths(bool isTyping);

    /// There is one of each at a time.
    void ShowBackground(std::string_view path);
    void HideBackground() { Dissolve(_backgroundImage); }
    void ShowSprite(std::string_view path, Vec3 localPosition, Vec3 localScale);
    void HideSprite() { Dissolve(_spriteImage); }
    /// To darkness, and back.
    void FadeIn(float seconds, Ease ease);
    void FadeOut(float seconds, Ease ease);

    /// Everything goes.
    void Close();

private:
    struct Actor {
        const Character* Person;
        ConversationPosition Position;
        /// Holds the two below, and steps forward.
        Ref<Node> Stand;
        Ref<Speaker> Clip;
        Ref<DialogCharacterEmotion> Effect;
        bool IsForward = false;
        bool HasEntered = false;
    };

    void Update(float deltaTime) override;
    Actor* ActorOf(const Character& character);
    /// Nobody shows before his pictures are there, which takes a moment when they were never drawn before.
    void LetInWhoHasAFace();
    void Step(Actor& actor, bool isForward);
    template <class Predicate>
    void Dismiss(Predicate isToGo);
    Image* AddPicture(std::string_view path);
    void Dissolve(Ref<Image>& picture);

    /// In the order of `ConversationPosition`.
    std::vector<Ref<Node>> _positions;
    Ref<Node> _background, _fadeRenderer, _shade;
    Ref<Backdrop> _blur;

    std::vector<Actor> _currentActors;
    Ref<Image> _backgroundImage, _spriteImage;
    PendingCall _lightsUp;

    BOOST_DESCRIBE_CLASS(ConversationStage, (Component), (), (),
                         (_positions, _background, _fadeRenderer, _shade, _blur))
};

}  // namespace game
