// The commands of a conversation that act on the farm: camera, small characters, sound and scripts.

#include <spdlog/spdlog.h>

#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"
#include "game/camera/FarmCamera.h"
#include "game/core/SoundEngine.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/people/CharacterManager.h"
#include "game/people/bubbles/FarmBubbleDialogManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/scripting/LuaExtension.h"
#include "game/story/conversation/ConversationLine.h"
#include "game/story/conversation/ConversationPlayer.h"

namespace game {
namespace farm_commands {
namespace {

using Context = ConversationContext;
using Kind = Mention::Kind;
BOOST_DEFINE_ENUM_CLASS(WalkingType, Walk, Run)
BOOST_DEFINE_ENUM_CLASS(SoundType, Sfx, Music)

constexpr float UsualChibiSeconds = 5;
/// Whoever has not arrived by then is stuck, and the conversation goes on without him.
constexpr float LongestWalk = 30;

template <class Act>
LineAction AtOnce(Act act) {
    return [act](Context&) { return act(), LineHold(); };
}

Node& NodeNamed(std::string_view name) {
    if (Node* node = FindNode(name))
        return *node;
    throw ContentError("nothing on the farm is named '{}'", name);
}

FarmCharacter* TryBorrow(std::string_view id) {
    FarmCharacter* character = CharacterManager::instance->Get(id, false, true);
    return character && character->GetNode()->IsActiveInTree() ? character : nullptr;
}

FarmCharacter& Borrow(std::string_view id) {
    if (FarmCharacter* character = TryBorrow(id))
        return *character;
    throw ContentError("'{}' is not on the farm", id);
}

/// A point, or where a node stands at the time. None if the player has put away what the scene wants to show.
std::function<std::optional<Vec3>()> ReadSight(LineArguments& arguments) {
    if (LineArguments::IsVector(arguments.Peek()))
        return [point = Vec3(arguments.Vector())] { return point; };
    return [name = arguments.Name(Kind::Node)]() -> std::optional<Vec3> {
        if (const Node* node = FindNode(name))
            return node->Position();
        spdlog::warn("A scene finds nothing on the farm that is named '{}'", name);
        return std::nullopt;
    };
}

/// "(228, 0, 208)", or "Barn (2, 0, -1)" for a point beside an object.
struct Destination {
    std::string Object;
    Vec3 Offset;

    explicit Destination(LineArguments& arguments) {
        const std::string word = arguments.Text();
        const size_t vector = std::min(word.find('('), word.size());
        Offset = LineArguments::ParseVector(word.substr(vector));
        if (vector > 0) {
            Object = word.substr(0, vector - 1);
            arguments.Mentions.push_back({Kind::Object, Object});
        }
    }
    /// None where the farm has no such object.
    std::optional<Vec3> Point() const {
        if (Object.empty())
            return Offset;
        const SceneObjectView* view = SceneManager::instance->GetObjectViewByDataId(Object);
        return view ? std::optional(view->GetNode()->Position() + Offset) : std::nullopt;
    }
};

// The camera

struct Glide {
    float Seconds = 0.5f;
    Ease Easing = Ease::OutQuad;

    explicit Glide(LineArguments& arguments) {
        if (const std::optional<float> seconds = arguments.TryNumber()) {
            Seconds = *seconds;
            Easing = arguments.TryChoice<Ease>().value_or(Easing);
        }
    }
};

LineAction LookAt(LineArguments& arguments) {
    const auto sight = ReadSight(arguments);
    return [sight, glide = Glide(arguments)](Context& context) {
        const std::optional<Vec3> point = sight();
        if (!point)
            return LineHold();
        context.TakeCamera();
        FarmCamera::LookAt(*point, glide.Seconds, glide.Easing);
        return LineHold::For(glide.Seconds);
    };
}

LineAction Follow(LineArguments& arguments) {
    if (arguments.Peek() == "cancel")
        return AtOnce(FarmCamera::CancelFollow);
    return [name = arguments.Name(Kind::Node)](Context& context) {
        context.TakeCamera();
        FarmCamera::Follow(&context, &NodeNamed(name), Vec3(0), false);
        return LineHold();
    };
}

LineAction Zoom(LineArguments& arguments) {
    const float factor = arguments.Number();
    return [factor, glide = Glide(arguments)](Context& context) {
        context.TakeCamera();
        FarmCamera::Zoom(factor, glide.Seconds, glide.Easing);
        return LineHold::For(glide.Seconds);
    };
}

// Small characters

LineAction Spawn(LineArguments& arguments) {
    const std::string id = arguments.Name(Kind::Chibi);
    return AtOnce([id, destination = Destination(arguments)] {
        CharacterManager& characters = *CharacterManager::instance;
        const std::optional<Vec3> point = destination.Point();
        point ? characters.Spawn(id, *point) : characters.Spawn(id);
        // A hero who is fetched from his job goes back to it.
        characters.Get(id, false, true);
    });
}

LineAction Remove(LineArguments& arguments) {
    arguments.IsKeptWhenSkipped = true;
    return AtOnce([id = arguments.Name(Kind::Chibi)] { CharacterManager::instance->Remove(id); });
}

LineAction RemoveUnlessHero(LineArguments& arguments) {
    arguments.IsKeptWhenSkipped = true;
    return AtOnce([id = arguments.Name(Kind::Chibi)] {
        const auto isHe = [&](const std::string& hero) { return EqualsIgnoringCase(hero, id); };
        if (std::ranges::none_of(CharacterManager::instance->Heroes(), isHe))
            CharacterManager::instance->Remove(id);
    });
}

LineAction Go(LineArguments& arguments) {
    const std::string id = arguments.Name(Kind::Chibi);
    const bool runs = arguments.Choice<WalkingType>() == WalkingType::Run;
    return [id, runs, destination = Destination(arguments)](Context& context) {
        const std::optional<Vec3> point = destination.Point();
        if (!point)
            throw ContentError("the farm has no '{}'", destination.Object);
        FarmCharacter& character = Borrow(id);
        character.ClearPath();
        character.ClearActiveCommandsQueue(false, false);
        return context.WaitForCall(LongestWalk, [&](Callback<> arrive) {
            runs ? character.RunTo(*point, arrive) : character.WalkTo(*point, arrive);
        });
    };
}

LineAction Warp(LineArguments& arguments) {
    arguments.IsKeptWhenSkipped = true;
    const std::string id = arguments.Name(Kind::Chibi);
    return AtOnce([id, point = Vec3(arguments.Vector())] {
        FarmCharacter* character = TryBorrow(id);
        // In a scene that is skipped, he may not have come yet.
        if (!character)
            return;
        character->ClearActiveCommandsQueue(true, false);
        character->ClearPath();
        character->Teleport(point);
    });
}

LineAction Animate(LineArguments& arguments) {
    const std::string id = arguments.Name(Kind::Chibi);
    const std::string animation = arguments.Name(Kind::Gesture);
    return [id, animation, seconds = arguments.NumberOr(UsualChibiSeconds)](Context&) {
        Borrow(id).PlayAnim(animation, seconds);
        return LineHold::For(seconds);
    };
}

LineAction Turn(LineArguments& arguments) {
    const std::string id = arguments.Name(Kind::Chibi);
    return AtOnce([id, sight = ReadSight(arguments)] {
        if (const std::optional<Vec3> point = sight())
            Borrow(id).LookAt(*point);
    });
}

LineAction Speak(LineArguments& arguments) {
    const std::string id = arguments.Name(Kind::Chibi);
    const std::string term = arguments.Name(Kind::Term);
    return [id, term, seconds = arguments.NumberOr(UsualChibiSeconds)](Context&) {
        FarmBubbleDialogManager::instance->ShowCutsceneDialog(*Borrow(id).GetNode(), term, seconds);
        return LineHold::For(seconds);
    };
}

// Sound and scripts

/// Music goes on after the scene, so who skips that must still be led to the right piece.
LineAction Play(LineArguments& arguments) {
    if (arguments.Choice<SoundType>() == SoundType::Music) {
        arguments.IsKeptWhenSkipped = true;
        const std::string name = arguments.Name(Kind::Music);
        const float start = arguments.NumberOr(0);
        return AtOnce([name, start, fadeIn = arguments.NumberOr(0)] { SoundEngine::PlayMusic(name, start, fadeIn); });
    }
    return [name = arguments.Name(Kind::Sfx)](Context& context) {
        return context.WaitForCall(INFINITY, [&](Callback<> end) { SoundEngine::PlaySound(&context, name, end); });
    };
}

LineAction Stop(LineArguments& arguments) {
    arguments.IsKeptWhenSkipped = arguments.Choice<SoundType>() == SoundType::Music;
    return AtOnce([isMusic = arguments.IsKeptWhenSkipped] {
        if (isMusic)
            SoundEngine::StopMusic();
    });
}

LineAction Execute(LineArguments& arguments) {
    return AtOnce([code = arguments.Name(Kind::Script)] { LuaExtension::TryRun(code); });
}

// clang-format off
constexpr ConversationCommand Commands[] = {
    {"lookat",           LookAt},            // (x, y, z) | node [seconds [ease]]
    {"follow",           Follow},            // cancel | node
    {"zoom",             Zoom},              // factor [seconds [ease]]
    {"chibi_spawn",      Spawn},             // chibi destination
    {"chibi_destroy",    Remove},            // chibi
    {"try_hero_destroy", RemoveUnlessHero},  // chibi
    {"chibi_move",       Go},                // chibi Walk | Run destination
    {"chibi_warp",       Warp},              // chibi (x, y, z)
    {"chibi_anim",       Animate},           // chibi clip [seconds]
    {"chibi_lookat",     Turn},              // chibi (x, y, z) | node
    {"chibi_bubble",     Speak},             // chibi term [seconds]
    {"play",             Play},              // Sfx name | Music name [start [fade-in]]
    {"stop",             Stop},              // Sfx | Music
    {"execute",          Execute},           // script
};
// clang-format on

}  // namespace
}  // namespace farm_commands

std::span<const ConversationCommand> FarmCommands() {
    return farm_commands::Commands;
}

}  // namespace game
