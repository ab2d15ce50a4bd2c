#include "game/configuration/Document.h"

#include <algorithm>
#include <cctype>

#include "engine/core/Errors.h"
#include "game/configuration/Schema.h"

namespace cfg {
namespace {

bool AreEqualAt(const Member& member, const Data& a, const Data& b, size_t index) {
    const auto same = [&]<class T>() { return member.Get<T>(a, index) == member.Get<T>(b, index); };
    switch (member.Kind) {
        case Kind::Text:
        case Kind::TextKey:
        case Kind::Condition: return same.operator()<std::string>();
        case Kind::Integer: return same.operator()<int>();
        case Kind::Number: return same.operator()<float>();
        case Kind::Double: return same.operator()<double>();
        case Kind::Logical: return same.operator()<bool>();
        case Kind::Time: return same.operator()<Duration>();
        case Kind::PickList:
        case Kind::Flags: return member.Bits(a) == member.Bits(b);
        case Kind::Document: return AreEqual(member.Target, member.Get<Data>(a, index), member.Get<Data>(b, index));
        case Kind::Reference: break;
    }
    return member.Get<AnyReference>(a, index).Id == member.Get<AnyReference>(b, index).Id;
}

/// "FairToken0Item" becomes "Fair Token 0 Item".
std::string TitleOf(std::string_view name) {
    std::string title;
    for (const char letter : name) {
        if (!title.empty() && (std::isupper(letter) || (std::isdigit(letter) && std::isalpha(title.back()))))
            title += ' ';
        title += letter;
    }
    return title;
}

}  // namespace

const Data& AnyReference::TargetOrThrow(DocumentType type) const {
    if (!Target) {
        throw engine::ContentError("Broken {} reference with id {}. Consider calling Resolve() before using Value.",
                                   SchemaOf(type).Name, Id);
    }
    return *Target;
}

const Data& AnyEmbedded::ValueOrThrow(DocumentType type) const {
    if (!Value)
        throw engine::ContentError("A document lacks the {} that the game needs of it", SchemaOf(type).Name);
    return *Value;
}

bool AreEqual(const Member& member, const Data& a, const Data& b) {
    const size_t count = member.Count(a);
    bool isEqual = count == member.Count(b);
    for (size_t index = 0; isEqual && index < count; ++index)
        isEqual = AreEqualAt(member, a, b, index);
    return isEqual;
}

bool AreEqual(DocumentType type, const Data& a, const Data& b) {
    return &a == &b ||
           std::ranges::all_of(SchemaOf(type).Members, [&](const Member& each) { return AreEqual(each, a, b); });
}

std::string ToString(DocumentType type, const Data& document) {
    std::string text;
    for (const Member& member : SchemaOf(type).Members)
        text += fmt::format("{}{}: {}", text.empty() ? "" : ", ", TitleOf(member.Name), ValueText(member, document));
    return text;
}

}  // namespace cfg
