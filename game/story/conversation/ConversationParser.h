#pragma once

#include "game/story/conversation/ConversationLine.h"

namespace game {

struct ConversationPlayerData {
    /// The script's file, for messages.
    std::string Path;
    std::vector<ConversationLine> Lines;
};

/// Reads the scripts in content/conversations. A line is a command with its arguments:
///
///     -- A comment begins in the first column.
///     lookat (228, 0, 208) 1
///     with                                           what stands before and after it begins together
///     say happy Scarlett Left Story_gate_1 Idea      mood, person, place, term, and perhaps an effect
///     execute "give('Egg', 2)"                       quotes and parentheses keep blanks within a word
///
/// The commands are listed in StageCommands.cpp and FarmCommands.cpp.
namespace ConversationParser {

constexpr std::string_view Folder = "conversations/";

/// A script that is missing is logged, and has no lines. These two throw a ContentError with the line that is wrong.
ConversationPlayerData Parse(std::string_view conversationName);
ConversationPlayerData ParseData(std::string_view text, std::string path);
std::vector<std::string_view> ParseArgs(std::string_view line);

}  // namespace ConversationParser
}  // namespace game
