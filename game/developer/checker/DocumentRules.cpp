// What holds for documents of every type.

#include <algorithm>
#include <map>

#include "game/configuration/ContentChecker.h"
#include "game/configuration/Document.h"
#include "game/configuration/Schema.h"

namespace game {
namespace {

using cfg::Data, cfg::DocumentType, cfg::Kind, cfg::Member, cfg::Schema;

// Calls visit with the visited document, one member of its schema and the place of that member, so
// that rules can report without building places themselves.
template <class Visit>
void ForEachMemberOfAll(const GameData& documents, Visit visit) {
    documents.ApplyVisitor([&](const cfg::Visited& each) {
        for (const Member& member : each.Schema.Members)
            visit(each, member, ContentChecker::Place(each.Document, std::string(member.Name)));
    });
}

// Keeps the first document with each value. For the ids a, b, a, a the third and fourth are
// reported, both against the first, because emplace leaves the earlier entry alone.
void CheckUnique(ContentChecker& check, const Member& member, std::span<const Data* const> documents) {
    std::map<std::string, const Data*> seen;
    for (const Data* document : documents) {
        const std::string value = ValueText(member, *document);
        // Empty values never clash; whether a value may be missing is for the caller to decide.
        if (const auto [earlier, isNew] = seen.emplace(value, document); !isNew && !value.empty()) {
            const std::string where = check.Documents().PlaceOf(*earlier->second);
            check.Report({*document, std::string(member.Name)},
                         fmt::format("an earlier one has '{}' too, at {}", value, where));
        }
    }
}

const ContentRule settingsAreThereOnce([](ContentChecker& check) {
    for (const Schema& schema : cfg::Schemas()) {
        const auto roots = check.Documents().List(schema.Type, Among::Roots);
        if (schema.IsSettings && roots.empty())
            check.Report(fmt::format("configuration/: there must be one {} document, and there is none", schema.Name));
        // Starts behind the first document, which is the one that counts. With three there are two
        // reports, and with none or one the loop does not run.
        for (size_t excess = 1; schema.IsSettings && excess < roots.size(); ++excess) {
            check.Report(*roots[excess], fmt::format("there must be only one {} document, and the first is at {}",
                                                     schema.Name, check.Documents().PlaceOf(*roots.front())));
        }
    }
});

const ContentRule keysAreUnique([](ContentChecker& check) {
    for (const Schema& schema : cfg::Schemas()) {
        // settingsAreThereOnce already holds settings to a single document, so there is nothing to
        // tell apart by id.
        if (schema.IsSettings)
            continue;
        const auto roots = check.Documents().List(schema.Type, Among::Roots);
        CheckUnique(check, schema.Id(), roots);
        // Needed besides CheckUnique, which passes over empty ids.
        for (const Data* root : roots)
            check.Expect(!ValueText(schema.Id(), *root).empty(), {*root, "Id"}, "is missing");
    }
    // A second key must be unique too, but may be empty.
    for (const cfg::SecondKey& key : cfg::SecondKeys())
        CheckUnique(check, cfg::SchemaOf(key.Type).MemberNamed(key.Member),
                    check.Documents().List(key.Type, Among::Roots));

    // Embedded documents need no ids, but two in one list cannot share one.
    ForEachMemberOfAll(check.Documents(), [&](const cfg::Visited& each, const Member& member, const auto&) {
        if (member.Kind != Kind::Document || !cfg::SchemaOf(member.Target).Id().IsText())
            return;
        // Collected anew for each member of each document, so the same id may appear in two
        // different lists.
        std::vector<const Data*> list;
        for (size_t index = 0; index < member.Count(each.Document); ++index)
            list.push_back(&member.Get<Data>(each.Document, index));
        CheckUnique(check, cfg::SchemaOf(member.Target).Id(), list);
    });
});

// A list is never absent, even when empty. A reference is absent if its id is empty, whether or
// not the id leads anywhere. Apart from embedded documents, other kinds are never absent, so a
// required number passes with any value.
bool IsAbsent(const Member& member, const Data& document) {
    if (member.Holder->IsList)
        return false;
    if (member.Kind == Kind::Reference)
        return member.Get<cfg::AnyReference>(document).Id.empty();
    return member.Kind == Kind::Document && member.Count(document) == 0;
}

const ContentRule membersMakeSense([](ContentChecker& check) {
    ForEachMemberOfAll(check.Documents(), [&](const cfg::Visited& each, const Member& member, const auto& place) {
        // A required member that is not read may be left out without a report.
        if (member.IsRequired && member.IsRead)
            check.Expect(!IsAbsent(member, each.Document), place, "is missing");

        // A pick list must equal one known choice exactly. Without a value there is nothing to
        // compare, so the member is skipped.
        if (member.Kind == Kind::PickList && member.Count(each.Document) > 0) {
            const uint32_t number = member.Bits(each.Document);
            if (std::ranges::count(member.Enumerators, number, &cfg::Enumerator::Value) == 0)
                check.Report(place, fmt::format("{} is none of the known choices", number));
        }
        if (member.Kind == Kind::Flags) {
            // Clears the bits of every known flag and reports what is left. With the flags 1, 2
            // and 4, a value of 13 loses 1 and 4, and 8 is reported; 0 always passes.
            uint32_t unknown = member.Bits(each.Document);
            for (const cfg::Enumerator& flag : member.Enumerators)
                unknown &= ~flag.Value;
            if (unknown != 0)
                check.Report(place, fmt::format("{} is none of the known choices", unknown));
        }
        // Zero is a valid time.
        if (member.Kind == Kind::Time && member.Count(each.Document) > 0)
            check.Expect(member.Get<cfg::Duration>(each.Document).count() >= 0, place, "cannot be negative");
        if (member.Kind == Kind::TextKey)
            check.NeedText(place, member.Get<std::string>(each.Document));
    });
});

}  // namespace
}  // namespace game
