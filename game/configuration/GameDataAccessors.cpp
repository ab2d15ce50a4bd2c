/*
 * Generates the bodies of the typed look-ups that GameData declares, by running the catalogue
 * macros with the definitions below. Each body turns its key into one that the untyped Find or Get
 * accepts, adds the DocumentType, and casts the result back. Has and TryGet go through Find, so a
 * missing document gives false or null there, while Get takes the throwing path.
 */
#include "game/configuration/GameData.h"
#include "game/configuration/documents/Values.h"

namespace game {
namespace {

using cfg::DocumentType;

// Through `void`, because a cast from `Data` needs each type's definition, and all of them take seconds to compile.
// `Data` is empty, so it has the address of the document that derives from it.
static_assert(std::is_empty_v<cfg::Data>);
// A null pointer stays null through both casts, which the Find functions rely on.
#define AS(Name, document) static_cast<const cfg::Name*>(static_cast<const void*>(document))

int KeyOf(int key) {
    return key;
}
cfg::TextId KeyOf(cfg::TextId key) {
    return key;
}
// The key holds only a view of this text. The temporary lives until the end of the full expression
// in LOOK_UPS, and so outlasts the look-up.
std::string KeyOf(const cfg::RangeInteger& key) {
    return ToString(key);
}
template <class E>
requires std::is_enum_v<E>
int KeyOf(E key) {
    return static_cast<int>(key);
}

}  // namespace

// Getter and Test differ only for second keys: Level with LevelNum gives GetLevelByLevelNum but
// HasLevelWithLevelNum. TryGet sets `value` to null when nothing is found, so an earlier value is
// lost.
#define LOOK_UPS(Name, Getter, Test, Kind, by)                               \
    const cfg::Name& GameData::Get##Getter(Kind key) const {                 \
        return *AS(Name, &Get(DocumentType::Name, KeyOf(key), by));          \
    }                                                                        \
    const cfg::Name* GameData::Find##Getter(Kind key) const {                \
        return AS(Name, Find(DocumentType::Name, KeyOf(key), by));           \
    }                                                                        \
    bool GameData::Has##Test(Kind key) const {                               \
        return Find##Getter(key) != nullptr;                                 \
    }                                                                        \
    bool GameData::TryGet##Getter(Kind key, const cfg::Name*& value) const { \
        return (value = Find##Getter(key)) != nullptr;                       \
    }

#define DOCUMENT(Name, Plural, Kind)                                     \
    LOOK_UPS(Name, Name, Name, Kind, By::Id)                             \
    ReadOnlyList<cfg::Name> GameData::Get##Plural(Among among) const {   \
        return ReadOnlyList<cfg::Name>(List(DocumentType::Name, among)); \
    }

// The accessor has the type's own name, which hides the type inside GameData; hence the `cfg::` in
// front.
#define SETTINGS(Name, Plural, Id)                       \
    DOCUMENT(Name, Plural, Id)                           \
    const cfg::Name& GameData::Name() const {            \
        return *AS(Name, &Settings(DocumentType::Name)); \
    }

#define KEY(Name, Member, Kind) LOOK_UPS(Name, Name##By##Member, Name##With##Member, Kind, By::SecondKey)

DOCUMENT_CATALOGUE(DOCUMENT, SETTINGS)
SECOND_KEYS(KEY)
#undef KEY
#undef SETTINGS
#undef DOCUMENT
#undef LOOK_UPS
#undef AS

}  // namespace game
