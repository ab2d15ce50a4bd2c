/*
 * Builds a run-time description of each document type, and uses it to find types by name, print
 * values and walk documents without knowing their C++ type. BuildSchemas puts the schemas in the
 * order of the catalogue, so a DocumentType doubles as an index into the list. `Schemas()` builds
 * that list on first use, and SchemaOf and FindSchema read from it. Apply passes a chain of
 * Visited records down the tree, from which `Path()` puts together a document's place.
 */
#include "game/configuration/Schema.h"

#include <algorithm>
#include <cstring>
#include <unordered_map>

#include "engine/core/Errors.h"
#include "game/configuration/Document.h"
#include "game/configuration/files/Durations.h"

namespace cfg {

/// Defined for each type in schemas/.
template <class T>
Schema BuildSchema();

namespace {

std::vector<Schema> BuildSchemas() {
    struct Entry {
        const char* Name;
        bool IsSettings;
        Schema (*Build)();
    };
#define DOCUMENT(Name, ...) {#Name, false, BuildSchema<Name>},
#define SETTINGS(Name, ...) {#Name, true, BuildSchema<Name>},
    static constexpr Entry Entries[] = {DOCUMENT_CATALOGUE(DOCUMENT, SETTINGS)};
#undef DOCUMENT
#undef SETTINGS

    std::vector<Schema> schemas;
    for (const Entry& entry : Entries) {
        Schema& schema = schemas.emplace_back(entry.Build());
        // The first entry gets type 0, the second 1, and so on, so the enumerators of DocumentType
        // must stand in the catalogue's order. `schema` is valid only until the next
        // `emplace_back`, which may move the vector's elements.
        schema.Type = static_cast<DocumentType>(schemas.size() - 1);
        schema.Name = entry.Name;
        schema.IsSettings = entry.IsSettings;
    }

    // Files spell these two with a blank in front.
    for (Member& member : schemas[static_cast<size_t>(DocumentType::RateSettings)].Members) {
        for (const std::string_view key : {" GooglePlayMarketLink", " GooglePlayLink"}) {
            // Only the key for the files changes: the member GooglePlayLink gets the key "
            // GooglePlayLink", and code still finds it by its name without the blank.
            if (member.Name == key.substr(1))
                member.Key = key;
        }
    }

    // These three list their first own member before those of all lessons.
    for (const auto type : {DocumentType::ClearTrash, DocumentType::ExpansionTutorial, DocumentType::TutorialSell}) {
        const auto afterId = schemas[static_cast<size_t>(type)].Members.begin() + 1;
        // Moves the fourth member to second place: Id, A, B, C becomes Id, C, A, B. Each of these
        // types needs at least four members for this.
        std::rotate(afterId, afterId + 2, afterId + 3);
    }
    return schemas;
}

// A value without an enumerator of its own is shown as a number. With flags 1 and 2 only, the
// combination 3 gives "3".
std::string EnumeratorText(const Member& member, uint32_t value) {
    const auto found = std::ranges::find(member.Enumerators, value, &Enumerator::Value);
    return found != member.Enumerators.end() ? std::string(found->Name) : std::to_string(value);
}

}  // namespace

std::span<const Schema> Schemas() {
    // The list does not change once it is built, so pointers and references to its schemas stay
    // valid. The index in FindSchema depends on that.
    static const std::vector<Schema> schemas = BuildSchemas();
    return schemas;
}

const Schema& SchemaOf(DocumentType type) {
    return Schemas()[static_cast<size_t>(type)];
}

const Schema* FindSchema(std::string_view key) {
    static const auto byKey = [] {
        std::unordered_map<std::string, const Schema*> index;
        // Each schema is entered under its name and its schema id. The second insertion may rehash
        // the map while the reference from the first is still in use; `std::unordered_map` keeps
        // references to its elements valid through that.
        for (const Schema& schema : Schemas())
            index[std::string(schema.Name)] = index[SchemaIdOf(schema)] = &schema;
        return index;
    }();
    const auto found = byKey.find(std::string(key));
    return found != byKey.end() ? found->second : nullptr;
}

std::span<const SecondKey> SecondKeys() {
#define KEY(Name, Member, Kind) {DocumentType::Name, #Member},
    static constexpr SecondKey Keys[] = {SECOND_KEYS(KEY)};
#undef KEY
    return Keys;
}

uint32_t Member::Bits(const Data& document) const {
    uint32_t bits = 0;
    // Copies the bytes, because reading an enum through a `uint32_t` pointer would break the
    // aliasing rules. The member must be at least four bytes wide.
    std::memcpy(&bits, At(document), sizeof bits);
    return bits;
}

const Member& Schema::MemberNamed(std::string_view name) const {
    const auto found = std::ranges::find(Members, name, &Member::Name);
    if (found == Members.end())
        throw std::logic_error(fmt::format("{} has no member {}", Name, name));
    return *found;
}

// A list is shown as its number of elements, so an empty one gives "0", while a single value that
// is not set gives an empty text. Both cases must be settled before the switch, which reads one
// value that has to be there.
std::string ValueText(const Member& member, const Data& document) {
    if (member.Holder->IsList)
        return std::to_string(member.Count(document));
    if (member.Count(document) == 0)
        return "";
    switch (member.Kind) {
        case Kind::Text:
        case Kind::TextKey:
        case Kind::Condition: return member.Get<std::string>(document);
        case Kind::Integer: return std::to_string(member.Get<int>(document));
        case Kind::Number: return fmt::to_string(member.Get<float>(document));
        case Kind::Double: return fmt::to_string(member.Get<double>(document));
        case Kind::Logical: return member.Get<bool>(document) ? "True" : "False";
        case Kind::Time: return FormatDuration(member.Get<Duration>(document));
        case Kind::PickList:
        case Kind::Flags: return EnumeratorText(member, member.Bits(document));
        case Kind::Document: return ToString(member.Target, member.Get<Data>(document));
        case Kind::Reference: break;
    }
    // Only the id is read, so a reference can be shown before it is resolved.
    const std::string& id = member.Get<AnyReference>(document).Id;
    return id.empty() ? "" : fmt::format("id: {}, entity: {}", id, SchemaOf(member.Target).Name);
}

// Climbs to the top-level document first and adds one step per level on the way back. Recipe
// 'Bread' is the start; its member Content, a list, adds ".Content" and then "[1]" for index 1.
// Where Parent is set, Via must be set too.
std::string Visited::Path() const {
    if (!Parent) {
        const std::string id = ValueText(Schema.Id(), Document);
        return id.empty() ? std::string(Schema.Name) : fmt::format("{} '{}'", Schema.Name, id);
    }
    const std::string path = fmt::format("{}.{}", Parent->Path(), Via->Name);
    return Via->Holder->IsList ? fmt::format("{}[{}]", path, Index) : path;
}

// Visits a document before those embedded in it, depth first. References are not followed, so the
// walk stays within one document's tree. A member that is not set has a count of 0 and is passed
// over.
void Apply(const Visited& start, const Visitor& visitor) {
    visitor(start);
    for (const Member& member : start.Schema.Members) {
        if (member.Kind != Kind::Document)
            continue;
        // The record for the child is a temporary that points to `start`, so a visitor must not
        // keep it, or its Parent, beyond the call.
        for (size_t index = 0, count = member.Count(start.Document); index < count; ++index)
            Apply({SchemaOf(member.Target), member.Get<Data>(start.Document, index), &start, &member, index}, visitor);
    }
}

}  // namespace cfg
