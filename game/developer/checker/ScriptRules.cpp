// Conditions and scripts compile, and what they name is there.

#include "game/configuration/Document.h"
#include "game/configuration/Schema.h"
#include "game/configuration/documents/Project.h"
#include "game/developer/checker/Conditions.h"
#include "game/story/conversation/ConversationParser.h"

namespace game {
namespace {

const ContentRule conditionsCompile([](ContentChecker& check) {
    ConditionCheck conditions(check);
    for (const cfg::AliasItem& alias : check.Documents().GetAliasItems())
        conditions.Need({alias, "Lua"}, alias.Lua);
    check.Documents().ApplyVisitor([&](const cfg::Visited& each) {
        for (const cfg::Member& member : each.Schema.Members) {
            if (member.Kind == cfg::Kind::Condition)
                conditions.Need({each.Document, std::string(member.Name)},
                                check.Configuration().ReplaceAliases(member.Get<std::string>(each.Document)));
        }
    });
});

const ContentRule conversationsCallWhatIsThere([](ContentChecker& check) {
    check.Documents();
    ConditionCheck scripts(check);
    for (const std::string& path : Files::List(ConversationParser::Folder, ".txt")) {
        ConversationPlayerData data;
        try {
            data = ConversationParser::ParseData(Files::Find(path)->Read(), path);
        } catch (const ContentError&) {
            continue;  // reported with all that conversations name
        }
        for (const ConversationLine& line : data.Lines) {
            for (const Mention& mention : line.Mentions) {
                if (mention.What == Mention::Kind::Script)
                    scripts.NeedScript(fmt::format("{}:{}", path, line.Number), mention.Name);
            }
        }
    }
});

}  // namespace
}  // namespace game
