#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "game/configuration/Catalogue.h"

/// The descriptions of the documents as tables, so that one reader, one writer and one checker serve all types.
namespace cfg {

/// What a member of a document holds. A member that is a list holds several values of the kind.
enum class Kind : uint8_t {
    Text,
    TextKey,
    Condition,
    Integer,
    Number,
    Double,
    Logical,
    Time,
    PickList,
    Flags,
    Document,
    Reference,
};

struct Enumerator {
    std::string_view Name;
    uint32_t Value;
};

struct Member;

/// How a field keeps its values: exactly one, at most one, or a list.
struct Holder {
    bool IsList;
    size_t (*Count)(const void* field);
    const void* (*At)(const void* field, size_t index);
    /// Makes room for a value: at the end of a list, else in place of the one that is there.
    void* (*Add)(void* field, const Member& member);
    void (*Clear)(void* field);
};

/// A value is handed around as a pointer to a `std::string` (all texts), `int`, `float`, `double`, `bool`, `Duration`,
/// the 32 bits of an enumeration, `Data` or `AnyReference`, as its kind says.
struct Member {
    std::string_view Name;
    std::string_view Key;  ///< in files
    cfg::Kind Kind{};
    bool IsRequired = false;
    bool IsRead = true;
    DocumentType Target{};  ///< of an embedded document or a reference
    std::span<const Enumerator> Enumerators;
    const cfg::Holder* Holder = nullptr;
    ptrdiff_t Offset = 0;

    bool IsText() const { return Kind == Kind::Text || Kind == Kind::TextKey || Kind == Kind::Condition; }
    size_t Count(const Data& document) const { return Holder->Count(Field(document)); }
    const void* At(const Data& document, size_t index = 0) const { return Holder->At(Field(document), index); }
    template <class T>
    const T& Get(const Data& document, size_t index = 0) const {
        return *static_cast<const T*>(At(document, index));
    }
    /// The number behind a `PickList` or `Flags` member.
    uint32_t Bits(const Data& document) const;

    void* Add(Data& document) const { return Holder->Add(Field(document), *this); }
    void Clear(Data& document) const { Holder->Clear(Field(document)); }

private:
    const void* Field(const Data& document) const { return reinterpret_cast<const char*>(&document) + Offset; }
    void* Field(Data& document) const { return reinterpret_cast<char*>(&document) + Offset; }
};

struct Schema {
    DocumentType Type{};
    std::string_view Name;
    bool IsSettings = false;
    std::vector<Member> Members;  ///< `Id` comes first
    Data* (*New)() = nullptr;
    void (*Delete)(Data*) = nullptr;

    std::shared_ptr<Data> Create() const { return {New(), Delete}; }
    const Member& Id() const { return Members.front(); }
    /// The member of this name. Throws for a name that is no member.
    const Member& MemberNamed(std::string_view name) const;
};

/// The tables of all document types, in the order of the catalogue.
std::span<const Schema> Schemas();
const Schema& SchemaOf(DocumentType type);
/// Finds a type by its name or by its schema id. Null for an unknown one.
const Schema* FindSchema(std::string_view key);
/// A second name of the type, for patches and look-ups: 24 hexadecimal digits.
std::string SchemaIdOf(const Schema& schema);

/// A member besides `Id` by which the documents of a type can be looked up.
struct SecondKey {
    DocumentType Type;
    std::string_view Member;
};
std::span<const SecondKey> SecondKeys();

bool AreEqual(const Member& member, const Data& a, const Data& b);

/// A member's value for people to read: an enumerator by name, a time as files spell it, a list by its length.
std::string ValueText(const Member& member, const Data& document);

/// A document met on a walk, with the way that led to it. Valid during the visit only.
struct Visited {
    const cfg::Schema& Schema;
    const Data& Document;
    const Visited* Parent = nullptr;  ///< none at the top level
    const Member* Via = nullptr;      ///< the parent's member that holds it
    size_t Index = 0;

    /// The document as a T. Null if it is of another type.
    template <class T>
    const T* As() const {
        return Schema.Type == TypeOf<T>() ? static_cast<const T*>(&Document) : nullptr;
    }

    /// The way to the document: "Recipe 'Bread'.Content[1]".
    std::string Path() const;
};

using Visitor = std::function<void(const Visited&)>;

/// Visits a document and then, depth first, those embedded in it. References are not followed.
void Apply(const Visited& start, const Visitor& visitor);

}  // namespace cfg
