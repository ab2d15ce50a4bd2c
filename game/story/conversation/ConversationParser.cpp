#include "game/story/conversation/ConversationParser.h"

#include "engine/assets/Assets.h"

namespace game::ConversationParser {
namespace {

std::string_view TakeLine(std::string_view& text) {
    const std::string_view line = text.substr(0, text.find_first_of("\r\n"));
    text.remove_prefix(line.size());
    text.remove_prefix(text.starts_with("\r\n") ? 2 : text.empty() ? 0 : 1);
    return line;
}

const ConversationCommand& CommandNamed(std::string_view word) {
    for (const auto commands : {StageCommands(), FarmCommands()}) {
        if (const auto found = std::ranges::find(commands, word, &ConversationCommand::Word); found != commands.end())
            return *found;
    }
    throw ContentError("Command <b>{}</b> not found.", word);
}

ConversationLine ParseLine(std::string_view line, int number) {
    const std::vector<std::string_view> words = ParseArgs(line);
    LineArguments arguments(words);
    const ConversationCommand& command = CommandNamed(ToLower(arguments.Text()));
    LineAction action = command.Read(arguments);
    return {.Number = number,
            .IsLinkLine = command.Word == "with",
            .Execute = std::move(action),
            .IsKeptWhenSkipped = arguments.IsKeptWhenSkipped,
            .Mentions = std::move(arguments.Mentions)};
}

}  // namespace

ConversationPlayerData Parse(std::string_view conversationName) {
    const Asset<TextAsset> script =
        Load<TextAsset>(fmt::format("{}{}", Folder, conversationName), {.IgnoreCache = true});
    return script ? ParseData(script->Text, script->Path) : ConversationPlayerData();
}

ConversationPlayerData ParseData(std::string_view text, std::string path) {
    ConversationPlayerData data{.Path = std::move(path)};
    for (int number = 1; !text.empty(); ++number) {
        const std::string_view line = TakeLine(text);
        if (line.empty() || line.starts_with("--"))
            continue;
        try {
            data.Lines.push_back(ParseLine(line, number));
        } catch (const ContentError& error) {
            throw ContentError("{}:{}: {}", data.Path, number, error.what());
        }
    }
    for (size_t next = 1; next < data.Lines.size(); ++next)
        data.Lines[next - 1].IsLinkedToNextLine = data.Lines[next].IsLinkLine;
    return data;
}

std::vector<std::string_view> ParseArgs(std::string_view line) {
    std::vector<std::string_view> words;
    bool isInQuotes = false;
    int depth = 0;
    size_t start = 0;
    for (size_t at = 0; at <= line.size(); ++at) {
        if (at == line.size() || (line[at] == ' ' && depth == 0 && !isInQuotes)) {
            if (at > start)
                words.push_back(line.substr(start, at - start));
            start = at + 1;
        } else {
            isInQuotes ^= line[at] == '"';
            depth += (line[at] == '(') - (line[at] == ')');
        }
    }
    return words;
}

}  // namespace game::ConversationParser
