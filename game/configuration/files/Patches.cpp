/*
 * Applies JSON patches to a configuration text, guided by the schemas. `ApplyPatches` reads each
 * patch into a tree, folds the trees into one with `MergeDocuments`, and then walks the
 * configuration's collections. From there `PatchCollection`, `PatchDocument` and `PatchMember`
 * call one another down the nested documents and change the tree in place, so every patch has to
 * be merged before the first collection is touched.
 */
#include "game/configuration/files/Patches.h"

#include <algorithm>

#include <nlohmann/json.hpp>

#include "game/configuration/Schema.h"
#include "game/configuration/files/JsonReader.h"

namespace game {
namespace {

using cfg::Kind, cfg::Member, cfg::Schema;
using Token = JsonReader::Token;

// The token kind has to be looked at before `ReadText` takes the token. A bare 4 becomes a number,
// while a quoted "4" stays a text, as does a bare word that is not valid JSON.
MemberTree ReadSingleValue(JsonReader& json) {
    const bool isBare = json.Peek() == Token::Bare;
    const std::string_view text = json.ReadText();
    // A truth value is read from a text just as well.
    return isBare && MemberTree::accept(text) ? MemberTree::parse(text) : MemberTree(text);
}

// Recurses once per level of nesting, so the depth limit is also what bounds the stack.
MemberTree ReadTree(JsonReader& json, int depth = 0) {
    if (depth > JsonReader::DeepestNesting)
        throw json.Error("It is nested too deeply.");
    if (json.TryTake(Token::Null))
        return nullptr;
    if (json.TryTake(Token::BeginArray)) {
        MemberTree list = MemberTree::array();
        while (!json.TryTake(Token::EndOfArray))
            list.push_back(ReadTree(json, depth + 1));
        return list;
    }
    if (!json.TryTake(Token::BeginObject))
        return ReadSingleValue(json);

    MemberTree object = MemberTree::object();
    for (std::string_view name; json.TryReadMember(name);) {
        // The name is copied before the recursion moves the reader on. A repeated name finds the
        // member it made before, so the later value wins in the earlier place.
        MemberTree& member = object[std::string(name)];
        member = ReadTree(json, depth + 1);
    }
    return object;
}

// A root that is no object fails here too, because `contains` is then false. Callers may therefore
// index "Collections" without a check.
MemberTree ReadFile(std::string_view path, std::string_view text) {
    JsonReader json(path, text);
    MemberTree file = ReadTree(json);
    if (!file.contains("Collections") || !file["Collections"].is_object())
        throw json.Error("The file has no \"Collections\".");
    return file;
}

/// Empty where it has none.
std::string IdOf(const MemberTree& document) {
    // `find` gives `end()` for anything but an object, so a plain value has no id. A numeric id 7
    // becomes "7" and matches the key "7".
    const auto id = document.find("Id");
    if (id == document.end() || id->is_null() || id->is_structured())
        return "";
    return id->is_string() ? id->get<std::string>() : id->dump();
}

// Listed entries without an id are dropped, a null among them, so only the keyed form can remove a
// document. Of two entries with one id the later counts.
MemberTree KeyedById(const MemberTree& patch) {
    if (patch.is_object())
        return patch;
    MemberTree entries = MemberTree::object();
    for (const MemberTree& entry : patch) {
        if (const std::string id = IdOf(entry); !id.empty())
            entries[id] = entry;
    }
    return entries;
}

void PatchDocument(const Schema& schema, MemberTree& document, const MemberTree& patch);

void PatchCollection(const Schema& schema, MemberTree& list, const MemberTree& patch, bool isRootCollection) {
    if (list.is_null())
        list = MemberTree::array();
    // What is wrong with the configuration itself is left for the reader to name.
    if (!list.is_array())
        return;

    // The array is edited directly. Adding or erasing invalidates its iterators, which is why
    // `document` is not used after either.
    auto& documents = list.get_ref<MemberTree::array_t&>();
    const MemberTree entries = KeyedById(patch);
    size_t placed = 0;
    for (const auto& entry : entries.items()) {
        auto document = std::ranges::find(documents, entry.key(), IdOf);
        if (entry.value().is_null()) {
            if (document != documents.end())
                documents.erase(document);
            continue;
        }
        if (document == documents.end()) {
            documents.push_back({{"Id", entry.key()}});
            PatchDocument(schema, documents.back(), entry.value());
        } else {
            PatchDocument(schema, *document, entry.value());
            // Moves a patched document forward to the patch's next place. With A, B, C and a patch
            // for C, then A, C rotates to index 0, which gives C, A, B; A is then at index 1
            // already and stays.
            if (const auto place = documents.begin() + std::min(placed, documents.size());
                !isRootCollection && place < document)
                std::rotate(place, document, document + 1);
        }
        ++placed;
    }
}

// `document[key]` creates a missing member as null, which the functions called here turn into an
// array or object.
void PatchMember(const Member& member, MemberTree& document, const MemberTree& patch) {
    const std::string key(member.Key);
    if (member.Kind == Kind::Document && member.Holder->IsList) {
        if (patch.is_structured())
            PatchCollection(cfg::SchemaOf(member.Target), document[key], patch, false);
    } else if (patch.is_null() && (member.Kind == Kind::Document || member.Kind == Kind::Reference)) {
        document.erase(key);
    } else if (member.Kind == Kind::Document) {
        PatchDocument(cfg::SchemaOf(member.Target), document[key], patch);
    } else if (member.Holder->IsList && patch.is_object()) {
        // An object given for a list of plain values loses its names: {"a": 1, "b": 2} is stored
        // as [1, 2].
        document[key] = MemberTree::array_t(patch.begin(), patch.end());
    } else {
        document[key] = patch;
    }
}

void PatchDocument(const Schema& schema, MemberTree& document, const MemberTree& patch) {
    if (document.is_null())
        document = MemberTree::object();
    if (!patch.is_object())
        document = patch;
    if (!document.is_object())
        return;
    // Walking the schema instead of the patch ignores names that the type does not have.
    for (const Member& member : schema.Members) {
        if (const auto entry = patch.find(std::string(member.Key)); entry != patch.end())
            PatchMember(member, document, *entry);
    }
}

}  // namespace

MemberTree MergeDocuments(const MemberTree& left, const MemberTree& right) {
    if (left.is_null() || right.is_null())
        return left.is_null() ? right : left;
    MemberTree merged = left;
    for (const auto& entry : right.items()) {
        // With "Milk" null on the left, an object on the right leaves it null, but a number or
        // list replaces it. Two objects are merged one level deeper.
        const auto earlier = merged.find(entry.key());
        const bool meetsTree = earlier != merged.end() && entry.value().is_object();
        if (meetsTree && earlier->is_object())
            *earlier = MergeDocuments(*earlier, entry.value());
        else if (!meetsTree || !earlier->is_null())
            merged[entry.key()] = entry.value();
    }
    return merged;
}

std::string ApplyPatches(std::string_view path, std::string_view text, std::span<const std::string> patches) {
    MemberTree merged;
    for (size_t index = 0; index < patches.size(); ++index)
        merged = MergeDocuments(merged, ReadFile(fmt::format("patch {}", index + 1), patches[index])["Collections"]);

    MemberTree file = ReadFile(path, text);
    for (const Schema& schema : cfg::Schemas()) {
        const std::string name(schema.Name);
        // If a patch uses both the name and the schema id of a type, only the entry under the name
        // is applied.
        const auto patch = merged.find(merged.contains(name) ? name : cfg::SchemaIdOf(schema));
        if (patch != merged.end())
            PatchCollection(schema, file["Collections"][name], *patch, true);
    }
    // Invalid UTF-8 is replaced, since `dump` would throw on it by default.
    return file.dump(1, ' ', false, MemberTree::error_handler_t::replace);
}

}  // namespace game
