/*
 * Compares, hashes and prints documents of any type without knowing their C++ classes, by walking
 * the members that the type's schema lists. Embedded documents are entered recursively, but a
 * reference counts by its id alone, so references that form a circle do no harm. Equality and hash
 * have to treat each kind of member alike, or equal documents could get different hashes. The
 * checks behind following a reference or an embedded document are here too.
 */
#include "game/configuration/Document.h"

#include <algorithm>
#include <cctype>

#include "engine/core/Errors.h"
#include "game/configuration/Schema.h"

namespace cfg {
namespace {

// Compares one value of a member. `index` must be below the member's count in both documents,
// which the calling AreEqual ensures by comparing the counts first.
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
        // Bits covers the whole member, so no index is needed.
        case Kind::Flags: return member.Bits(a) == member.Bits(b);
        case Kind::Document: return AreEqual(member.Target, member.Get<Data>(a, index), member.Get<Data>(b, index));
        case Kind::Reference: break;
    }
    // Only references get here. Comparing ids instead of targets lets documents from two
    // separately read configurations be equal, and works before references are resolved.
    return member.Get<AnyReference>(a, index).Id == member.Get<AnyReference>(b, index).Id;
}

size_t HashAt(const Member& member, const Data& document, size_t index) {
    const auto hash = [&]<class T>() { return std::hash<T>()(member.Get<T>(document, index)); };
    switch (member.Kind) {
        // Numbers are hashed as such, not as text: 0 equals -0 but is written differently.
        case Kind::Number: return hash.operator()<float>();
        case Kind::Double: return hash.operator()<double>();
        case Kind::Document: return GetHashCode(member.Target, member.Get<Data>(document, index));
        case Kind::Reference: return std::hash<std::string>()(member.Get<AnyReference>(document, index).Id);
        // ValueText gives the text of the whole member, so `index` plays no part here, and a list
        // of three texts adds the same hash three times. Equal members still give equal sums.
        default: return std::hash<std::string>()(ValueText(member, document));
    }
}

// The type belongs to the key because one member name can have several titles: "Id" is "Type",
// "Level" or "Order", depending on the document.
struct Title {
    DocumentType Type;
    std::string_view Member;
    const char* Text;
};

// Looked up before the general rule of TitleOf. The texts are printed exactly as they stand,
// blanks at their ends included.
constexpr Title IrregularTitles[] = {
    {DocumentType::DailyQuest, "CompleteReward", "Chest Reward"},
    {DocumentType::DailyQuest, "PerGoalReward", "Task Reward"},
    {DocumentType::GeneratedRequestType, "Id", "Type"},
    {DocumentType::HeroTaskOrder, "Weight", "Chance"},
    {DocumentType::InventoryUpgrade, "Id", "Level"},
    {DocumentType::Order, "Content", "Consume Item"},
    {DocumentType::Order, "ContentType", "Type"},
    {DocumentType::Order, "Slots", "AllowedSlotIndex "},
    {DocumentType::Order, "Weight", "Chance"},
    {DocumentType::OrderUniqueItems, "Id", "Level"},
    {DocumentType::ProjectSettings, "Name", "Project Name"},
    {DocumentType::Quest, "Journal", "For Journal"},
    {DocumentType::QuestGoal, "TargetToFind", "Find Target"},
    {DocumentType::RateSettings, "GooglePlayLink", " Google Play Link"},
    {DocumentType::RateSettings, "GooglePlayMarketLink", " Google Play Market Link"},
    {DocumentType::ShopCatergory, "Id", "Order"},
    {DocumentType::SocialConstructionData, "Cost", "End Cost"},
    {DocumentType::TriggerOfferSettings, "NonPayingExtraTimer", "Non-payers Extra Timer"},
    {DocumentType::TriggerOfferSettings, "PrevOfferExtraTimer", "Bought Last Offer Extra Timer"},
    {DocumentType::TutorialHintSettings, "CloseDelay", "Ignore close hint delay"},
    {DocumentType::TutorialHintSettings, "HideDelay", "Ignore hint hide delay"},
    {DocumentType::UiSettings, "ScrollItemSeeDuration", "Time to see scroll item"},
    {DocumentType::WorkerGenSettingsByLevel, "SlotRefreshDuration", "Refresh Duration"},
    {DocumentType::WorkerSettings, "UniqueRecipeLockeDescription", "Unique Recipe Locked Description"},
};

/// As a rule, "FairToken0Item" becomes "Fair Token 0 Item".
std::string TitleOf(DocumentType type, std::string_view name) {
    for (const Title& irregular : IrregularTitles) {
        if (irregular.Type == type && irregular.Member == name)
            return irregular.Text;
    }
    std::string title;
    for (const char letter : name) {
        // A capital gets a blank before it, and a digit only after a letter, so "Level10" becomes
        // "Level 10". Capitals in a row are split: "UIName" becomes "U I Name".
        if (!title.empty() && (std::isupper(letter) || (std::isdigit(letter) && std::isalpha(title.back()))))
            title += ' ';
        title += letter;
    }
    return title;
}

}  // namespace

std::string_view TypeName(DocumentType type) {
    return SchemaOf(type).Name;
}

const Data& AnyReference::TargetOrThrow(DocumentType type) const {
    // There is no target if the id is empty, or if it has not been resolved or was not found.
    // `type` serves the message only; the caller casts the result.
    if (!Target) {
        throw engine::ContentError("Broken {} reference with id {}. Consider calling Resolve() before using Value.",
                                   TypeName(type), Id);
    }
    return *Target;
}

const Data& AnyEmbedded::ValueOrThrow(DocumentType type) const {
    if (!Value)
        throw engine::ContentError("A document lacks the {} that the game needs of it", TypeName(type));
    return *Value;
}

bool AreEqual(const Member& member, const Data& a, const Data& b) {
    const size_t count = member.Count(a);
    // Lists of different length are unequal at once, and the loop is not entered. Otherwise it
    // ends at the first difference.
    bool isEqual = count == member.Count(b);
    for (size_t index = 0; isEqual && index < count; ++index)
        isEqual = AreEqualAt(member, a, b, index);
    return isEqual;
}

bool AreEqual(DocumentType type, const Data& a, const Data& b) {
    // Both documents must really be of `type`, because its schema decides how their members are
    // read. The same address settles the matter without a walk, for embedded documents as well.
    return &a == &b ||
           std::ranges::all_of(SchemaOf(type).Members, [&](const Member& each) { return AreEqual(each, a, b); });
}

size_t GetHashCode(DocumentType type, const Data& document) {
    // Starting from the type's name keeps documents of different types apart even if their members
    // are all empty.
    size_t hash = std::hash<std::string_view>()(TypeName(type));
    for (const Member& member : SchemaOf(type).Members) {
        for (size_t index = 0; index < member.Count(document); ++index)
            hash += HashAt(member, document, index);
    }
    return hash;
}

std::string ToString(DocumentType type, const Data& document) {
    std::string text;
    for (const Member& member : SchemaOf(type).Members)
        text +=
            fmt::format("{}{}: {}", text.empty() ? "" : ", ", TitleOf(type, member.Name), ValueText(member, document));
    return text;
}

}  // namespace cfg
