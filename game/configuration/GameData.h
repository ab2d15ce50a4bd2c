#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <variant>
#include <vector>

#include "game/Game.h"
#include "game/configuration/Catalogue.h"
#include "game/configuration/ReadOnlyList.h"

namespace cfg {
struct Visited;
}

namespace game {

struct DocumentFile;

/// Which documents of a type a list holds.
enum class Among {
    All,    ///< embedded ones too, sorted by id
    Roots,  ///< those of the top level, in the order of the files
};

/// All documents of the configuration, indexed and with their references resolved. It never changes, and its documents
/// keep their addresses as long as it lives.
///
/// Each type has `GetItem(id)`, which throws a ContentError for an unknown id, `FindItem(id)`, `HasItem(id)`,
/// `TryGetItem(id, found)` and `GetItems()`. A second key adds `GetLevelByLevelNum(key)`, `FindLevelByLevelNum`,
/// `HasLevelWithLevelNum` and `TryGetLevelByLevelNum`. A settings type has `UiSettings()`, which throws unless there is
/// exactly one such document. Of several documents with one key, the last in the sorted list is found.
class GameData {
public:
    /// See DocumentFormats.h. Texts are UTF-8 in all of them.
    enum class Format { Json, Bson, Xml, MessagePack };

    /// Joins the documents of all files. A reference to nothing throws a ContentError, unless there is a list to note
    /// it in.
    explicit GameData(std::vector<DocumentFile> files, std::vector<std::string>* brokenReferences = nullptr);
    /// Reads the text of one file. Throws a ContentError.
    explicit GameData(std::string_view text, std::string path = "GameData.gdjs");
    /// Reads one file and its patches (see Patches.h), all in one format. Later patches win.
    GameData(std::string_view data, Format format, std::span<const std::string> patches = {});
    GameData(GameData&&) noexcept;
    ~GameData();

    using Key = std::variant<int, std::string_view>;

    /// The highest change number of its files.
    int ChangeNumber() const;

    template <class T>
    const T* Find(Key id) const {
        return static_cast<const T*>(Find(cfg::TypeOf<T>(), id));
    }
    template <class T>
    const T& Get(Key id) const {
        return static_cast<const T&>(Get(cfg::TypeOf<T>(), id));
    }
    template <class T>
    ReadOnlyList<T> List(Among among = Among::All) const {
        return ReadOnlyList<T>(List(cfg::TypeOf<T>(), among));
    }
    template <class T>
    const T& Settings() const {
        return static_cast<const T&>(Settings(cfg::TypeOf<T>()));
    }

    const cfg::Data* Find(cfg::DocumentType type, Key id) const { return Find(type, id, By::Id); }
    std::span<const cfg::Data* const> List(cfg::DocumentType type, Among among = Among::All) const;
    const cfg::Data& Settings(cfg::DocumentType type) const;

    /// Finds a document by its id and the name or schema id of its type. An id of the other kind, text or number, is
    /// converted. Throws a ContentError where there is none.
    const cfg::Data& FindDocument(std::string_view entityId, Key id) const;

    /// Visits every document once: the top-level ones type by type, each followed by those embedded in it.
    void ApplyVisitor(const std::function<void(const cfg::Visited&)>& visitor) const;
    /// Where a document stands: "configuration/recipes.json:12: Recipe 'Bread'.Content[1]".
    std::string PlaceOf(const cfg::Visited& document) const;
    /// Searches all documents for this one, and gives its place.
    std::string PlaceOf(const cfg::Data& document) const;

    using TextId = cfg::TextId;

#define DOCUMENT(Name, Plural, Id)                           \
    const cfg::Name& Get##Name(Id id) const;                 \
    const cfg::Name* Find##Name(Id id) const;                \
    bool Has##Name(Id id) const;                             \
    bool TryGet##Name(Id id, const cfg::Name*& value) const; \
    ReadOnlyList<cfg::Name> Get##Plural(Among among = Among::All) const;
#define SETTINGS(Name, Plural, Id) \
    DOCUMENT(Name, Plural, Id)     \
    const cfg::Name& Name() const;
#define KEY(Name, Member, Kind)                              \
    const cfg::Name& Get##Name##By##Member(Kind key) const;  \
    const cfg::Name* Find##Name##By##Member(Kind key) const; \
    bool Has##Name##With##Member(Kind key) const;            \
    bool TryGet##Name##By##Member(Kind key, const cfg::Name*& value) const;

    DOCUMENT_CATALOGUE(DOCUMENT, SETTINGS)
    SECOND_KEYS(KEY)

#undef DOCUMENT
#undef SETTINGS
#undef KEY

    // Nothing calls these at present.

    /// The languages of a `cfg::LocalizedString`; the first is the primary one.
    static std::span<const std::string_view> SupportedLanguages();
    /// All documents, type by type, and each type sorted by id.
    std::vector<const cfg::Data*> GetAllDatas() const;

private:
    enum class By { Id, SecondKey };
    struct Store;

    const cfg::Data* Find(cfg::DocumentType type, Key key, By by) const;
    const cfg::Data& Get(cfg::DocumentType type, Key key, By by = By::Id) const;
    void BuildIndexes();
    void ResolveReferences(std::vector<std::string>* brokenReferences);

    std::unique_ptr<Store> _store;
};

}  // namespace game
