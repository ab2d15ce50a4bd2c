#pragma once

#include "game/story/conversation/ConversationLine.h"

namespace game {

/// A conversation's script, ready to be played.
struct ConversationPlayerData {
    /// The path of the script's file, for messages in the log.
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

/// Reads a script by its name. A script that is missing is logged, and has no lines.
ConversationPlayerData Parse(std::string_view conversationName);
/// Reads the text of a script. A line that cannot be read throws a ContentError, which names it.
ConversationPlayerData ParseData(std::string_view text, std::string path);
/// The words of a line. Quotes and parentheses keep the blanks between them.
std::vector<std::string_view> ParseArgs(std::string_view line);

}  // namespace ConversationParser
}  // namespace game
