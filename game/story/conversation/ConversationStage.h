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

/// Somebody who can speak, by his id in any letter case. Null if nobody has that id.
const cfg::ConversationCharacter* FindSpeaker(const GameData& documents, std::string_view id);

/// A heart, a light bulb, a drop of sweat: what shows beside a speaker's head.
class DialogCharacterEmotion : public Component {
public:
    static constexpr std::string_view Folder = "Prefabs/Emotions/";

    /// Moves to the other side of the speaker's head, for one who stands on the right.
    void Mirror();
    /// Shrinks, and then destroys its node.
    void Hide();

private:
    void Created() override;

    Ref<Node> _offset;
    /// Whether `Mirror` also mirrors the picture.
    bool _flip = false;

    BOOST_DESCRIBE_CLASS(DialogCharacterEmotion, (Component), (), (), (_offset, _flip))
};

/// The people and pictures of a conversation. While anybody is on the stage, the farm behind is blurred. Calls about
/// somebody who is not on the stage do nothing.
class ConversationStage : public Component {
public:
    using Character = cfg::ConversationCharacter;
    static constexpr const char* NoEffect = "None";
    /// How long people take to come, to go and to step forward.
    static constexpr float StepSeconds = 0.5f;
    /// How long pictures take to appear and to vanish.
    static constexpr float PictureSeconds = 1;

    /// Brings somebody to a place of the stage. Whoever stands there goes.
    void ShowCharacter(const Character& character, std::string_view effect, ConversationPosition position);
    void HideCharacter(const Character& character);
    void HideAllCharacters();
    void MoveCharacter(const Character& character, Vec3 localPosition, float seconds);
    void SetCharacterSequence(const Character& character, std::string_view mood);
    /// Lets somebody step forward, and all others back into the shade.
    void Focus(const Character& character);
    void UnFocus(const Character& character);
    void FocusClear();
    /// Moves the mouth of whoever stands forward while his line is being typed. The player calls it in each frame.
    void MoveMouths(bool isTyping);

    // One background and one sprite at a time. A new one takes the place of the last.

    void ShowBackground(std::string_view path);
    void HideBackground() { Dissolve(_backgroundImage); }
    void ShowSprite(std::string_view path, Vec3 localPosition, Vec3 localScale);
    void HideSprite() { Dissolve(_spriteImage); }
    /// Fades to darkness.
    void FadeIn(float seconds, Ease ease);
    /// Fades from darkness back to the scene.
    void FadeOut(float seconds, Ease ease);

    /// Clears the stage of all people and pictures.
    void Close();

private:
    struct Actor {
        const Character* Person;
        ConversationPosition Position;
        /// The node that steps forward, with the figure and its effect below it.
        Ref<Node> Stand;
        Ref<Speaker> Clip;
        Ref<DialogCharacterEmotion> Effect;
        bool IsForward = false;
        bool HasEntered = false;
    };

    void Update(float deltaTime) override;
    Actor* ActorOf(const Character& character);
    /// Shows those people whose pictures are ready. A picture that was never drawn before takes a moment.
    void LetInWhoHasAFace();
    void Step(Actor& actor, bool isForward);
    template <class Predicate>
    void Dismiss(Predicate isToGo);
    Image* AddPicture(std::string_view path);
    void Dissolve(Ref<Image>& picture);

    /// The places on the stage, in the order of `ConversationPosition`.
    std::vector<Ref<Node>> _positions;
    Ref<Node> _background, _fadeRenderer, _shade;
    Ref<Backdrop> _blur;

    std::vector<Actor> _currentActors;
    Ref<Image> _backgroundImage, _spriteImage;
    Vec3 _spritePlace{0};
    PendingCall _lightsUp;

    BOOST_DESCRIBE_CLASS(ConversationStage, (Component), (), (),
                         (_positions, _background, _fadeRenderer, _shade, _blur))
};

}  // namespace game
