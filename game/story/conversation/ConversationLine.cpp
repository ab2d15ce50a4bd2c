/*
 * Turns the words after a script command into texts, numbers and vectors. The readers build on
 * Peek, which strips the quotes and throws if no word is left, and on Text, which uses the word
 * up.
 */
#include "game/story/conversation/ConversationLine.h"

#include "engine/time/Clock.h"

namespace game {

LineHold LineHold::For(float seconds) {
    // The end is fixed when For is called, so the hold must be made when the line is played, not
    // when it is read.
    return {[end = Clock::Time() + seconds] { return Clock::Time() >= end; }};
}

std::string_view LineArguments::Peek() const {
    if (!HasMore())
        throw ContentError("an argument is missing");
    std::string_view word = _words.front();
    while (word.starts_with('"'))
        word.remove_prefix(1);
    while (word.ends_with('"'))
        word.remove_suffix(1);
    return word;
}

std::string LineArguments::Text() {
    std::string text(Peek());
    _words = _words.subspan(1);
    return text;
}

std::string LineArguments::Name(Mention::Kind kind) {
    Mentions.push_back({kind, Text()});
    return Mentions.back().Name;
}

float LineArguments::Number() {
    return ParseAs<float>(Text());
}

std::optional<float> LineArguments::TryNumber() {
    try {
        return Number();
    } catch (const ContentError&) {
        return std::nullopt;
    }
}

Vec4 LineArguments::Vector() {
    return ParseVector(Text());
}

Vec4 LineArguments::ParseVector(std::string_view word) {
    if (!IsVector(word))
        throw ContentError("'{}' is not numbers in parentheses", word);
    const std::vector<std::string_view> numbers = Split(word.substr(1, word.size() - 2), ",");
    Vec4 vector(0);
    // "(1,2)" gives 1, 2, 0, 0. A fifth number would be ignored.
    for (int axis = 0; axis < vector.length() && axis < std::ssize(numbers); ++axis)
        vector[axis] = ParseAs<float>(numbers[axis]);
    return vector;
}

}  // namespace game
