#pragma once

#include <chrono>
#include <concepts>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "game/configuration/Catalogue.h"

/// What documents are made of. A member that a file leaves out is empty, 0 or false, and an empty text is an absent
/// one. `REQUIRED` names the members for which a file may not say null.
namespace cfg {

/// The key of a text in the localisation table.
struct TextKey : std::string {
    using std::string::basic_string;
};

/// A script expression that is true or false. An empty one is true.
struct ScriptCondition : std::string {
    using std::string::basic_string;
};

/// A length of time. `count()` gives seconds.
using Duration = std::chrono::duration<double>;

/// Several enumerators of one enumeration, combined as bits.
template <class E>
struct Flags {
    uint32_t Bits = 0;

    bool Has(E flag) const { return (Bits & static_cast<uint32_t>(flag)) != 0; }
};

/// A member that files may have but the game does without. Whoever fills it in is told so by the content checker.
template <class T>
struct Unread {
    T Value{};
};

std::string_view TypeName(DocumentType type);

/// What a `DataReference` to any type of document has.
struct AnyReference {
    std::string Id;  ///< of the target; empty where there is none
    const Data* Target = nullptr;

    explicit operator bool() const { return Target != nullptr; }

protected:
    const Data& TargetOrThrow(DocumentType type) const;
};

/// Names another document, and is used like a pointer to it. Following an empty one throws a ContentError.
template <class T>
struct DataReference : AnyReference {
    DataReference() = default;
    DataReference(const T* target) {
        Target = target;
        if constexpr (std::integral<decltype(target->Id)>)
            Id = target ? std::to_string(target->Id) : "";
        else
            Id = target ? target->Id : "";
    }

    /// Looks up the target of a reference that was given only its `Id`. A `GameData` does so for those of its own
    /// documents. Throws a ContentError.
    void Resolve(const auto& gameData) {
        Target = nullptr;
        Target = &gameData.FindDocument(TypeName(TypeOf<T>()), Id);
    }

    const T& operator*() const { return static_cast<const T&>(TargetOrThrow(TypeOf<T>())); }
    const T* operator->() const { return &**this; }
    operator const T*() const { return static_cast<const T*>(Target); }
};

/// What an `Embedded` document of any type has.
struct AnyEmbedded {
    std::shared_ptr<const Data> Value;

    explicit operator bool() const { return Value != nullptr; }

protected:
    const Data& ValueOrThrow(DocumentType type) const;
};

/// A document written inside another one, or none; used like a pointer. Following an empty one throws a ContentError.
template <class T>
struct Embedded : AnyEmbedded {
    Embedded() = default;
    Embedded(T value) : AnyEmbedded{std::make_shared<T>(std::move(value))} {}

    const T& operator*() const { return static_cast<const T&>(ValueOrThrow(TypeOf<T>())); }
    const T* operator->() const { return &**this; }
    operator const T*() const { return static_cast<const T*>(Value.get()); }
};

bool AreEqual(DocumentType type, const Data& a, const Data& b);
size_t GetHashCode(DocumentType type, const Data& document);
std::string ToString(DocumentType type, const Data& document);

/// Compares two documents member by member. The store holds each document once, so among its documents comparing
/// addresses is enough.
template <std::derived_from<Data> T>
bool operator==(const T& a, const T& b) {
    return AreEqual(TypeOf<T>(), a, b);
}

/// The same number for equal documents.
template <std::derived_from<Data> T>
size_t GetHashCode(const T& document) {
    return GetHashCode(TypeOf<T>(), document);
}

/// The document's members in one line for logs: "Id: s4, Width: 2, Height: 3".
template <std::derived_from<Data> T>
std::string ToString(const T& document) {
    return ToString(TypeOf<T>(), document);
}

// Nothing calls this at present.

/// Gives -1, 0 or 1, by id alone: the order of the store's lists.
template <std::derived_from<Data> T>
int CompareTo(const T& a, const T& b) {
    return (a.Id > b.Id) - (a.Id < b.Id);
}

}  // namespace cfg
