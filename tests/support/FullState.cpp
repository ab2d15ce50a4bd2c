/*
 * Builds a player state in which fields hold telling values instead of defaults, for comparing a
 * state with its copy. The filler walks each described record through its bases and members, and
 * an overload of `Fill` for each kind of value ends or continues the walk. On the way it compares
 * the description with the fields the compiler reports, and collects those that the description
 * lacks.
 */
#include "tests/support/FullState.h"

#include <boost/core/type_name.hpp>

#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Quests.h"
#include "game/player/save/TypeTags.h"

namespace tests {
namespace {

using namespace game;

/// The record's own fields, as the compiler sees them.
template <class Record>
std::set<std::string> FieldsOf(const Record& record) {
    std::set<std::string> fields;
    const auto noteField = [&](std::string_view /*format*/, const auto&... words) {
        // Lines with fewer than three words, such as those with a brace, name no field.
        if constexpr (sizeof...(words) >= 3) {
            // A field's line begins with its indentation, its type and its name.
            const auto line = std::tie(words...);
            // Fields of the record itself are indented by two blanks; those of nested records lie
            // deeper and are passed over.
            if (std::string_view(std::get<0>(line)) == "  ")
                fields.emplace(std::get<2>(line));
        }
    };
    // This Clang builtin calls `noteField` like `printf`, once for each piece of its output.
    __builtin_dump_struct(&record, noteField);
    return fields;
}

// Holds what one walk shares: a counter that keeps values apart, the depth of nested lists, and
// the turns of the owned classes.
struct Filler {
    std::set<std::string> Undescribed;
    int Counter = 100;
    int Depth = 0;

    template <Described Record>
    void Fill(Record& record) {
        using namespace boost::describe;
        // Bases are filled as records of their own, so a field they lack is reported under the
        // base's name.
        boost::mp11::mp_for_each<describe_bases<Record, mod_any_access>>(
            [&](auto base) { Fill(static_cast<typename decltype(base)::type&>(record)); });

        std::set<std::string> fields = FieldsOf(record);
        boost::mp11::mp_for_each<describe_members<Record, mod_any_access>>([&](auto member) {
            // Each described member is struck off; whatever remains is known to the compiler
            // alone.
            fields.erase(member.name);
            Fill(record.*member.pointer);
        });
        for (const std::string& field : fields)
            Undescribed.insert(boost::core::type_name<Record>() + "::" + field);
    }

    void Fill(bool& value) { value = !value; }
    void Fill(int& value) { value = ++Counter; }
    // Too large for 32 bits, and for a double to keep exactly, so a detour through either would
    // show.
    void Fill(int64_t& value) { value = (int64_t{1} << 60) + ++Counter; }
    void Fill(std::floating_point auto& value) { value = 1.0f / static_cast<float>(++Counter); }
    // Quotes, a line break and letters beyond ASCII put escaping and encoding to the test.
    void Fill(std::string& value) { value = "\"Ёж\"\n" + std::to_string(++Counter); }
    void Fill(DateTime& value) { value = DateTime(std::chrono::milliseconds(1'900'000'000'001 + ++Counter)); }
    void Fill(TimeSpan& value) { value = TimeSpan(90'000.25 + ++Counter); }
    void Fill(Vec3& value) { value = Vec3(1, -2, 0.5f) * static_cast<float>(++Counter); }
    void Fill(CustomValue& value) { value = 2.0; }
    void Fill(MetaVersion& value) { value = MetaVersion::V001; }
    template <DescribedEnum Enum>
    void Fill(Enum& value) {
        // One, since zero is what a value-initialised enum holds.
        value = static_cast<Enum>(1);
    }

    template <class T>
    void Fill(std::optional<T>& value) {
        Fill(value.emplace());
    }

    /// The classes that may stand there take turns.
    template <class T>
    void Fill(Own<T>& owned) {
        // Built once for each `T`: first `T` itself, then the tagged classes below it. Returning
        // false keeps the search going to the last tag.
        static std::vector<Own<T> (*)(Filler&)> makers = [] {
            std::vector<Own<T> (*)(Filler&)> all{Made<T, T>};
            SaveFormat::AnyTagBelow<T>([&]<class Derived>(SaveFormat::TypeTag<Derived>) {
                all.push_back(Made<T, Derived>);
                return false;
            });
            return all;
        }();
        // The address of the static list is the key, so each `T` has its own turns: with three
        // makers, the fourth call uses the first again.
        owned = makers[Turns[&makers]++ % makers.size()](*this);
    }
    std::map<const void*, size_t> Turns;

    template <class Base, class Class>
    static Own<Base> Made(Filler& filler) {
        Own<Class> record = Make<Class>();
        filler.Fill(*record);
        return record;
    }

    template <class T, size_t Size>
    void Fill(std::array<T, Size>& array) {
        // Fills the second element only, so a mix-up of positions shows against the untouched
        // others; the array needs at least two.
        Fill(array[1]);
    }

    template <std::ranges::range List>
    void Fill(List& list) {
        // A task has tasks for its ingredients, so there must be an end.
        if (typename List::value_type element{}; ++Depth < 4) {
            Fill(element);
            list.insert(list.end(), std::move(element));
        }
        // Depth is raised in the condition even when the limit is reached, so it must be lowered
        // outside the branch. Lists fill down to the third level, and the fourth stays empty.
        --Depth;
    }

    template <class Key, class Value, class Order>
    void Fill(std::map<Key, Value, Order>& map) {
        Key key{};
        // The key is filled before its use, as a map's keys cannot be changed in place.
        Fill(key);
        Fill(map[key]);
    }

    void Fill(std::map<int, Own<SceneObjectState>>& objects) {
        // As many objects as there are type tags, so that the turns of the owned classes can reach
        // them all.
        for (int id = 0; id < int{std::tuple_size_v<decltype(SaveFormat::TypeTags)>}; ++id) {
            Fill(objects[id]);
            // Filling gave the id a counter value; it must equal the map's key again.
            objects[id]->Id = id;
        }
    }
};

}  // namespace

// Each call starts a new filler, so the counter begins at 100 again and the numbers repeat. The
// set of undescribed fields is optional; null skips it.
PlayerState FullState(std::set<std::string>* undescribed) {
    Filler filler;
    PlayerState state;
    filler.Fill(state);
    if (undescribed)
        *undescribed = filler.Undescribed;
    return state;
}

}  // namespace tests
