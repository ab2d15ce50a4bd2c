#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/Parse.h"
#include "game/Game.h"

namespace game {

class ConversationContext;

/// How long a line holds the conversation up. Without `IsOver`, not at all.
struct LineHold {
    std::function<bool()> IsOver;
    /// Otherwise a `with` after the line lets the next one begin at once.
    bool IsFirm = false;

    static LineHold For(float seconds);
};

/// Throws a ContentError where something that it names is not there.
using LineAction = std::function<LineHold(ConversationContext& context)>;

/// Something of the content that a line names, for the content checker.
struct Mention {
    enum class Kind { Term, Character, CharacterOrTerm, Mood, Effect, Picture, Chibi, Object, Sfx, Music, Script };
    Kind What;
    std::string Name;
};

struct ConversationLine {
    /// In the script, from 1.
    int Number = 0;
    bool IsLinkLine = false;
    bool IsLinkedToNextLine = false;
    LineAction Execute;
    /// It happens also when the player skips the scene before it comes.
    bool IsKeptWhenSkipped = false;
    std::vector<Mention> Mentions;
};

/// Reads the words after a command, one after the other. One that is missing or malformed throws a ContentError.
class LineArguments {
public:
    explicit LineArguments(std::span<const std::string_view> words) : _words(words) {}

    bool HasMore() const { return !_words.empty(); }
    /// The next word without its quotes; it stays the next.
    std::string_view Peek() const;
    std::string Text();
    /// A text that names something of the content.
    std::string Name(Mention::Kind kind);
    float Number();
    float NumberOr(float fallback) { return HasMore() ? Number() : fallback; }
    /// None for a word that is missing or no number.
    std::optional<float> TryNumber();
    /// Up to four numbers in parentheses; those that are missing are 0.
    Vec4 Vector();

    /// By its name in any letter case, or by its number.
    template <DescribedEnum E>
    std::optional<E> TryChoice() {
        constexpr float Count = boost::mp11::mp_size<boost::describe::describe_enumerators<E>>::value;
        const std::optional<E> named = HasMore() ? EnumByName<E>(Peek()) : std::nullopt;
        const std::optional<float> number = TryNumber();
        return number && *number >= 0 && *number < Count ? static_cast<E>(static_cast<int>(*number)) : named;
    }
    template <DescribedEnum E>
    E Choice() {
        const std::string_view word = Peek();
        if (const std::optional<E> choice = TryChoice<E>())
            return *choice;
        throw ContentError("'{}' is none of the known choices", word);
    }

    static bool IsVector(std::string_view word) { return word.starts_with('(') && word.ends_with(')'); }
    static Vec4 ParseVector(std::string_view word);

    std::vector<Mention> Mentions;
    bool IsKeptWhenSkipped = false;

private:
    std::span<const std::string_view> _words;
};

/// The first word of a line, and how the rest is read.
struct ConversationCommand {
    std::string_view Word;
    LineAction (*Read)(LineArguments& arguments);
};

/// Those that act before the farm, and those that act on it.
std::span<const ConversationCommand> StageCommands();
std::span<const ConversationCommand> FarmCommands();

}  // namespace game
