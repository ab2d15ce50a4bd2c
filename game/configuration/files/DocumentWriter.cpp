/*
 * Writes documents as JSON that ReadDocuments can read back. WriteDocuments goes through the
 * schemas and their root documents, and DocumentText, MemberText and ElementText descend from
 * there, returning to DocumentText for nested documents. Members that equal those of a newly
 * created document are left out, which works because the reader starts from schema.Create() too.
 */
#include "game/configuration/files/DocumentWriter.h"

#include <fmt/format.h>

#include "game/configuration/Document.h"
#include "game/configuration/GameData.h"
#include "game/configuration/Schema.h"

namespace game {
namespace {

using cfg::Data, cfg::Kind, cfg::Member, cfg::Schema;

// Declared early because ElementText and DocumentText call each other.
std::string DocumentText(const Schema& schema, const Data& document);

std::string ElementText(const Member& member, const Data& document, size_t index) {
    switch (member.Kind) {
        case Kind::Integer:
        case Kind::Number:
        case Kind::Double: return ValueText(member, document);
        case Kind::Logical: return member.Get<bool>(document) ? "true" : "false";
        case Kind::PickList:
        case Kind::Flags: return std::to_string(member.Bits(document));
        case Kind::Document: return DocumentText(cfg::SchemaOf(member.Target), member.Get<Data>(document, index));
        case Kind::Reference: break;
        default: return Quoted(ValueText(member, document));
    }
    const std::string& id = member.Get<cfg::AnyReference>(document, index).Id;
    // Quotes are left off only if the target's id is no text and the id consists of digits: "12"
    // then becomes {"Id":12}, but {"Id":"12"} for a textual id.
    const bool isNumber = !cfg::SchemaOf(member.Target).Id().IsText() && id.find_first_not_of("0123456789") == id.npos;
    return fmt::format(R"({{"Id":{}}})", isNumber ? id : Quoted(id));
}

std::string MemberText(const Member& member, const Data& document) {
    std::vector<std::string> elements;
    for (size_t index = 0; index < member.Count(document); ++index)
        elements.push_back(ElementText(member, document, index));
    // A single member needs a Count of at least 1 here, or at() throws.
    return member.Holder->IsList ? fmt::format("[{}]", fmt::join(elements, ",")) : elements.at(0);
}

std::string DocumentText(const Schema& schema, const Data& document) {
    // The measure for what may be omitted. If nothing differs from it, the result is "{}".
    const std::shared_ptr<const Data> blank = schema.Create();
    std::vector<std::string> members;
    for (const Member& member : schema.Members) {
        if (!AreEqual(member, document, *blank))
            members.push_back(fmt::format(R"("{}":{})", member.Key, MemberText(member, document)));
    }
    return fmt::format("{{{}}}", fmt::join(members, ","));
}

}  // namespace

std::string Quoted(std::string_view text) {
    std::string quoted = "\"";
    for (const char letter : text) {
        if (letter == '"' || letter == '\\')
            quoted += {'\\', letter};
        else if (static_cast<unsigned char>(letter) < ' ')
            quoted += fmt::format("\\u{:04x}", static_cast<int>(letter));
        else
            quoted += letter;
    }
    return quoted + '"';
}

std::string WriteDocuments(const GameData& data) {
    std::vector<std::string> collections;
    for (const Schema& schema : cfg::Schemas()) {
        std::vector<std::string> documents;
        // Nested documents are not listed here, since they are written inside the ones that hold
        // them.
        for (const Data* root : data.List(schema.Type, Among::Roots))
            documents.push_back(DocumentText(schema, *root));
        if (!documents.empty())
            collections.push_back(fmt::format("\"{}\":[\n{}]", schema.Name, fmt::join(documents, ",\n")));
    }
    // ChangeNumber has to stand before "Collections", because the reader stops after the latter.
    return fmt::format("{{\"ChangeNumber\":{},\"Collections\":{{\n{}}}}}\n", data.ChangeNumber(),
                       fmt::join(collections, ",\n"));
}

}  // namespace game
