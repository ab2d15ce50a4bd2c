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

/// How long a line holds the conversation up. A line without `IsOver` doesn't.
struct LineHold {
    std::function<bool()> IsOver;
    /// True: the next line always waits. False: it doesn't wait if there is a `with` between the two.
    bool IsFirm = false;

    static LineHold For(float seconds);
};

/// What a line does. It throws a ContentError if something that the line names is not there.
using LineAction = std::function<LineHold(ConversationContext& context)>;

/// Something of the content that a line names, for the content checker.
struct Mention {
    enum class Kind {
        Term,
        Character,
        CharacterOrTerm,
        Mood,
        Effect,
        Picture,
        Chibi,
        Gesture,
        Object,
        Node,
        Sfx,
        Music,
        Script
    };
    Kind What;
    std::string Name;
};

/// A line of a conversation's script, ready to be played.
struct ConversationLine {
    /// The number of the line in the script's file, from 1.
    int Number = 0;
    bool IsLinkLine = false;
    bool IsLinkedToNextLine = false;
    LineAction Execute;
    /// The line has its effect even if the player skips the conversation before its turn.
    bool IsKeptWhenSkipped = false;
    std::vector<Mention> Mentions;
};

/// Reads the words after a command, one after the other. A word that is missing or malformed throws a ContentError.
class LineArguments {
public:
    explicit LineArguments(std::span<const std::string_view> words) : _words(words) {}

    bool HasMore() const { return !_words.empty(); }
    /// The next word, without its quotes. It is not used up.
    std::string_view Peek() const;
    std::string Text();
    /// Reads a text that names something of the content, and notes it in `Mentions`.
    std::string Name(Mention::Kind kind);
    float Number();
    float NumberOr(float fallback) { return HasMore() ? Number() : fallback; }
    /// Reads the next word if it is a number. Otherwise the word is not used up.
    std::optional<float> TryNumber();
    /// Reads up to four numbers in parentheses. Missing ones are 0.
    Vec4 Vector();

    /// Reads an enumerator, by its name in any letter case or by its number.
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

/// A command of the scripts: the first word of a line, and the function that reads the rest of the line.
struct ConversationCommand {
    std::string_view Word;
    LineAction (*Read)(LineArguments& arguments);
};

/// The commands for what is shown and said in front of the farm.
std::span<const ConversationCommand> StageCommands();
/// The commands for the farm behind: its camera and figures, sounds, and scripts.
std::span<const ConversationCommand> FarmCommands();

}  // namespace game
