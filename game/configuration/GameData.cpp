/*
 * Holds the documents of a configuration and finds them by type and key. Construction runs in a
 * fixed order: files are taken over, their roots filed by type, embedded documents collected,
 * lists sorted and indexed, and references resolved through those indexes at last. After that the
 * lookups only read the store. Pointers and text keys refer to the documents in the store's files,
 * so they are valid as long as the store is.
 */
#include "game/configuration/GameData.h"

#include <algorithm>
#include <deque>
#include <unordered_map>

#include "engine/core/Errors.h"
#include "engine/core/Strings.h"
#include "game/configuration/Document.h"
#include "game/configuration/Schema.h"
#include "game/configuration/files/DocumentFormats.h"
#include "game/configuration/files/DocumentReader.h"
#include "game/configuration/files/Patches.h"
#include "game/configuration/spare/LocalizedString.h"

namespace game {
namespace {

using cfg::Data, cfg::DocumentType, cfg::Kind, cfg::Member, cfg::Schema;
using Key = GameData::Key;

// `By` is the member whose values are the keys; Get needs it for its message when nothing is
// found.
struct Index {
    const Member* By = nullptr;
    std::unordered_map<Key, const Data*> Documents;
};

// `Roots` holds the documents at the top level of files, in the order of reading. `All` also holds
// the embedded ones, and is sorted by id.
struct Collection {
    std::vector<const Data*> Roots;
    std::vector<const Data*> All;
    Index ById;
    Index BySecondKey;
};

Key IdOf(const Member& id, const Data& document) {
    return id.IsText() ? Key(id.Get<std::string>(document)) : Key(id.Get<int>(document));
}

std::string TextOf(Key key) {
    return std::visit([](auto value) { return fmt::to_string(value); }, key);
}

/// An id as references hold it, in the kind that the type's index has. What is no number stays a text, and finds
/// nothing.
Key ConvertId(const Schema& schema, std::string_view id) {
    if (schema.Id().IsText())
        return id;
    std::string_view digits = Trim(id);
    // Removes one "+" at most, as the bool counts as 0 or 1. So " +7 " becomes the number 7, while
    // "seven" stays a text, which an index of numbers does not contain.
    digits.remove_prefix(digits.starts_with('+'));
    const std::optional<int> number = NumberIn<int>(digits);
    return number ? Key(*number) : Key(id);
}

std::string NotFound(const Schema& schema, const Member& by, Key key) {
    std::string text = TextOf(key);
    // Enumerators are filed under their numbers, so the message turns the number back into a name.
    // For a text key no enumerator matches.
    for (const cfg::Enumerator& enumerator : by.Enumerators) {
        if (key == Key(static_cast<int>(enumerator.Value)))
            text = enumerator.Name;
    }
    return fmt::format("Unable find {} with {} '{}'.", schema.Name, by.Name, text);
}

std::vector<DocumentFile> OneFile(std::string path, std::string_view text) {
    std::vector<DocumentFile> files;
    files.push_back(ReadDocuments(std::move(path), text));
    return files;
}

std::vector<DocumentFile> OneFile(std::string_view data, GameData::Format format,
                                  std::span<const std::string> patches) {
    const std::string path = "GameData.gdjs";
    const std::string text = AsJsonText(path, data, format);
    if (patches.empty())
        return OneFile(path, text);

    std::vector<std::string> patchTexts;
    for (const std::string& patch : patches)
        patchTexts.push_back(AsJsonText(fmt::format("patch {}", patchTexts.size() + 1), patch, format));
    return OneFile(path + " as patched", ApplyPatches(path, text, patchTexts));
}

}  // namespace

// `Files` has to stay the first member, because the constructor fills the store by position.
struct GameData::Store {
    std::vector<DocumentFile> Files;
    std::vector<Collection> Collections{cfg::Schemas().size()};
    /// A key that is itself a document is filed under its text form.
    std::deque<std::string> KeyTexts;

    // The type serves as an index, so its value must be below the number of schemas.
    Collection& Of(DocumentType type) { return Collections[static_cast<size_t>(type)]; }

    Key KeyOf(const Member& member, const Data& document) {
        switch (member.Kind) {
            case Kind::PickList: return static_cast<int>(member.Bits(document));
            // The key is only a view, so its text needs a place that lasts. A deque does not move
            // its elements when it grows; a vector would, and short texts would leave earlier keys
            // dangling.
            case Kind::Document: return KeyTexts.emplace_back(cfg::ValueText(member, document));
            default: return IdOf(member, document);
        }
    }

    Index BuildIndex(const Collection& collection, const Member& member) {
        Index index{&member};
        for (const Data* document : collection.All) {
            // An empty text is not filed, but the number 0 is. Of several documents with the same
            // key, the last in the list stays.
            if (const Key key = KeyOf(member, *document); key != Key(""))
                index.Documents[key] = document;
        }
        return index;
    }
};

// Without `brokenReferences` the first broken reference throws. With it, the messages are
// collected there and the references concerned keep a null target.
GameData::GameData(std::vector<DocumentFile> files, std::vector<std::string>* brokenReferences)
    : _store(new Store{std::move(files)}) {
    for (const DocumentFile& file : _store->Files) {
        for (const DocumentFile::Root& root : file.Roots)
            _store->Of(root.Type).Roots.push_back(root.Document.get());
    }
    // The roots must be filed by now, since both steps walk from them, and resolving needs the
    // finished indexes.
    BuildIndexes();
    ResolveReferences(brokenReferences);
}

GameData::GameData(std::string_view text, std::string path) : GameData(OneFile(std::move(path), text)) {}
GameData::GameData(std::string_view data, Format format, std::span<const std::string> patches)
    : GameData(OneFile(data, format, patches)) {}
GameData::GameData(GameData&&) noexcept = default;
// Defined here because destroying a Store needs its full definition.
GameData::~GameData() = default;

void GameData::BuildIndexes() {
    // Visits embedded documents too, so they can be found by id just like roots.
    ApplyVisitor([&](const cfg::Visited& each) { _store->Of(each.Schema.Type).All.push_back(&each.Document); });

    std::vector<std::pair<Key, const Data*>> sorted;
    for (const Schema& schema : cfg::Schemas()) {
        Collection& collection = _store->Of(schema.Type);
        sorted.clear();
        // Text ids sort as texts, "10" before "9", and numeric ones as numbers.
        for (const Data* document : collection.All)
            sorted.emplace_back(IdOf(schema.Id(), *document), document);
        // Most embedded documents have no ids, and so are in order already.
        const auto byId = [](const auto& a, const auto& b) { return a.first < b.first; };
        if (!std::is_sorted(sorted.begin(), sorted.end(), byId))
            std::stable_sort(sorted.begin(), sorted.end(), byId);
        for (size_t position = 0; position < sorted.size(); ++position)
            collection.All[position] = sorted[position].second;
        // Built only after the sorted order has been written back, since the order decides which
        // duplicate stays.
        collection.ById = _store->BuildIndex(collection, schema.Id());
    }

    for (const auto& [type, member] : cfg::SecondKeys())
        _store->Of(type).BySecondKey = _store->BuildIndex(_store->Of(type), cfg::SchemaOf(type).MemberNamed(member));
}

void GameData::ResolveReferences(std::vector<std::string>* brokenReferences) {
    const auto resolve = [&](const cfg::Visited& holder, const Member& member, size_t index) {
        // The one change to a document after it was read; nobody else has seen it yet.
        auto& reference = const_cast<cfg::AnyReference&>(member.Get<cfg::AnyReference>(holder.Document, index));
        // An empty id means that there is no target, which is no error.
        if (reference.Id.empty())
            return;
        const Schema& target = cfg::SchemaOf(member.Target);
        // The id is a text even if the target's ids are numbers, so it is converted first; the
        // text "7" would not match the number 7.
        reference.Target = Find(member.Target, ConvertId(target, reference.Id));
        if (reference.Target)
            return;
        // The message quotes the id as it was written, not as converted.
        const ContentError error("{}.{}: {}", PlaceOf(holder), member.Name,
                                 NotFound(target, target.Id(), reference.Id));
        if (!brokenReferences)
            throw error;
        brokenReferences->push_back(error.what());
    };

    ApplyVisitor([&](const cfg::Visited& each) {
        for (const Member& member : each.Schema.Members) {
            // The kind stands in the loop's condition, so other members are passed over at once.
            for (size_t index = 0; member.Kind == Kind::Reference && index < member.Count(each.Document); ++index)
                resolve(each, member, index);
        }
    });
}

int GameData::ChangeNumber() const {
    const auto newest = std::ranges::max_element(_store->Files, {}, &DocumentFile::ChangeNumber);
    // Without files the search returns the end, and the number is 0.
    return newest != _store->Files.end() ? newest->ChangeNumber : 0;
}

std::span<const std::string_view> GameData::SupportedLanguages() {
    return cfg::LocalizedString::DefaultLanguageIds;
}

// The key must be of the kind that the index holds; FindDocument converts it, this does not. A
// type that SecondKeys does not list has an empty second index, so nothing is found there.
const Data* GameData::Find(DocumentType type, Key key, By by) const {
    const Index& index = by == By::Id ? _store->Of(type).ById : _store->Of(type).BySecondKey;
    const auto found = index.Documents.find(key);
    return found != index.Documents.end() ? found->second : nullptr;
}

const Data& GameData::Get(DocumentType type, Key key, By by) const {
    if (const Data* document = Find(type, key, by))
        return *document;
    // `By` is set for second keys only where SecondKeys lists the type, so other types may not be
    // asked for by one.
    const Index& index = by == By::Id ? _store->Of(type).ById : _store->Of(type).BySecondKey;
    throw ContentError("{}", NotFound(cfg::SchemaOf(type), *index.By, key));
}

std::span<const Data* const> GameData::List(DocumentType type, Among among) const {
    // Both lists belong to the store, so the span is valid only as long as the store is.
    return among == Among::Roots ? _store->Of(type).Roots : _store->Of(type).All;
}

const Data& GameData::Settings(DocumentType type) const {
    // Only roots count: a document of this type embedded in another neither satisfies the call nor
    // makes it ambiguous.
    const std::vector<const Data*>& roots = _store->Of(type).Roots;
    if (roots.empty()) {
        throw ContentError("Unable to find {0} document. Please create {0} document before using this property.",
                           cfg::SchemaOf(type).Name);
    }
    if (roots.size() > 1) {
        throw ContentError(
            "There is a multiple variants of {} document. Please remove the excess before using this property.",
            cfg::SchemaOf(type).Name);
    }
    return *roots.front();
}

const Data& GameData::FindDocument(std::string_view entityId, Key id) const {
    const Schema* schema = cfg::FindSchema(entityId);
    if (!schema)
        throw ContentError("Unable find Entity with id '{}'.", entityId);
    // The detour over text lets callers give either kind: "7" finds a numeric id 7, and 7 finds a
    // text id "7". The temporary text lives until Get has returned, and the result does not refer
    // to it.
    return Get(schema->Type, ConvertId(*schema, TextOf(id)));
}

std::vector<const Data*> GameData::GetAllDatas() const {
    std::vector<const Data*> documents;
    // Documents come grouped by type, and sorted by id within a type.
    for (const Collection& collection : _store->Collections)
        documents.insert(documents.end(), collection.All.begin(), collection.All.end());
    return documents;
}

void GameData::ApplyVisitor(const cfg::Visitor& visitor) const {
    // The order is that of the schemas, then that of reading, and so does not depend on the
    // sorting of `All`.
    for (const Schema& schema : cfg::Schemas()) {
        for (const Data* root : _store->Of(schema.Type).Roots)
            cfg::Apply({schema, *root}, visitor);
    }
}

std::string GameData::PlaceOf(const cfg::Visited& document) const {
    const cfg::Visited* top = &document;
    // Files know their roots only, so an embedded document is located through its topmost parent.
    // The line in the result is therefore that of the root, while the path leads on to the
    // document itself.
    while (top->Parent)
        top = top->Parent;
    for (const DocumentFile& file : _store->Files) {
        for (const DocumentFile::Root& root : file.Roots) {
            if (root.Document.get() == &top->Document)
                return fmt::format("{}:{}: {}", file.Path, root.Line, document.Path());
        }
    }
    // A root that belongs to none of the files has no path or line to show.
    return document.Path();
}

std::string GameData::PlaceOf(const Data& document) const {
    std::string place;
    // A document does not know its parent, so the whole configuration is walked to find it by
    // address. This suits messages better than frequent calls. For a document from elsewhere, such
    // as a copy, the text stays empty.
    ApplyVisitor([&](const cfg::Visited& each) {
        if (&each.Document == &document)
            place = PlaceOf(each);
    });
    return place;
}

}  // namespace game
