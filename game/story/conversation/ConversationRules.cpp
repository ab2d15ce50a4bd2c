// What the content checker asks of conversations: each can be read, and all that it names is there.

#include "engine/draw/textures/Texture.h"
#include "engine/scene/Template.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/documents/Characters.h"
#include "game/story/conversation/ConversationParser.h"
#include "game/story/conversation/ConversationStage.h"

namespace game {
namespace {

/// Whether the farm may have such a node: a template's root is named after its file.
bool IsNodeNamed(const std::string& name) {
    return std::ranges::any_of(Files::List("", ".xml"), [&](const std::string& path) {
        return path.ends_with(fmt::format("/{}.xml", name)) ||
               Files::Find(path)->Read().find(fmt::format("name=\"{}\"", name)) != std::string::npos;
    });
}

void CheckMention(ContentChecker& check, const ContentChecker::Place& place, const ConversationLine& line,
                  const Mention& mention) {
    using enum Mention::Kind;
    const GameData& documents = check.Documents();
    const std::string& name = mention.Name;
    const std::string stranger = fmt::format("nobody is called '{}'", name);
    switch (mention.What) {
        case CharacterOrTerm: return check.NeedText(place, FindSpeaker(documents, name) ? "" : name);
        case Term: return check.NeedText(place, name);
        case Character: return check.Expect(FindSpeaker(documents, name), place, stranger);
        case Mood: {
            const std::string& id = std::ranges::find(line.Mentions, Character, &Mention::What)->Name;
            const cfg::ConversationCharacter* speaker = FindSpeaker(documents, id);
            return check.NeedMotion(place, speaker ? speaker->PrefabPath : "", name);
        }
        case Effect:
            if (name != ConversationStage::NoEffect)
                check.Need<Template>(place, fmt::format("{}{}", DialogCharacterEmotion::Folder, name));
            return;
        case Picture: return check.Need<Texture>(place, name);
        case Chibi: {
            const auto isHe = [&](const cfg::ChibiCharacter& chibi) {
                return EqualsIgnoringCase(chibi.Id, name) && !chibi.PrefabPath.empty();
            };
            return check.Expect(std::ranges::any_of(documents.GetChibiCharacters(), isHe), place, stranger);
        }
        case Mention::Kind::Object: return check.NeedDocument(place, cfg::DocumentType::SceneObject, name);
        case Sfx: return check.NeedDocument(place, cfg::DocumentType::Sfx, name);
        case Music: return check.NeedDocument(place, cfg::DocumentType::Music, name);
        case Gesture: return check.NeedMotion(place, "bodies/people/person", name);
        case Node: return check.Expect(IsNodeNamed(name), place, fmt::format("no template has a node '{}'", name));
        case Mention::Kind::Script: return;  // checked with the conditions, as it needs the functions of all rooms
    }
}

const ContentRule conversationsCanBePlayed([](ContentChecker& check) {
    for (const std::string& path : Files::List("conversations", ".txt")) {
        ConversationPlayerData data;
        try {
            data = ConversationParser::ParseData(Files::Find(path)->Read(), path);
        } catch (const ContentError& error) {
            check.Report(error.what());
        }
        for (const ConversationLine& line : data.Lines) {
            for (const Mention& mention : line.Mentions)
                CheckMention(check, fmt::format("{}:{}", path, line.Number), line, mention);
        }
    }
});

}  // namespace
}  // namespace game
