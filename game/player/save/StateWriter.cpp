// One `Write` for each kind of value that saved records hold, and one for all the records.

#include <typeinfo>

#include <fmt/format.h>

#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/files/Durations.h"
#include "game/player/save/GoalForm.h"
#include "game/player/save/SaveFormat.h"
#include "game/player/save/TypeTags.h"

namespace game::SaveFormat {
namespace {

// Turns a value into encoder calls, with one overload for each kind. A record opens an object and
// writes its described members, whose types pick further overloads, down to plain values. The name
// is the key in the enclosing object; the root and the elements of arrays get an empty one.
class StateWriter {
public:
    explicit StateWriter(Encoder& out) : _out(out) {}

    // `tag` is the FullName of a class that stands in place of its base. With "TruckState" the
    // object gets "$type": "TruckState, Quillmoor.Ostrevan", from which StateReader picks the
    // class to create.
    template <Described Record>
    void Write(std::string_view name, const Record& record, std::string_view tag = {}) {
        _out.Begin(name, Container::Object);
        if (!tag.empty())
            _out.Put(TypeMember, fmt::format("{}, {}", tag, Assembly));
        ForEachMember<Record>([&](auto member) { Write(member.name, record.*member.pointer); });
        _out.End();
    }

private:
    template <class Plain>
    requires std::is_arithmetic_v<Plain> || std::same_as<Plain, DateTime>
    void Write(std::string_view name, Plain value) { _out.Put(name, value); }

    // Enum values go out as numbers, but enum keys of maps as names. StateReader expects both in
    // just that form.
    template <DescribedEnum Enum>
    void Write(std::string_view name, Enum value) {
        _out.Put(name, static_cast<int32_t>(value));
    }

    // In lists and maps an empty text survives as null, since StateReader drops a null element
    // only where a record is expected.
    void Write(std::string_view name, const std::string& text) {
        text.empty() ? _out.Null(name) : _out.Put(name, text);
    }

    void Write(std::string_view name, TimeSpan span) { _out.Put(name, cfg::FormatDuration(span)); }

    void Write(std::string_view name, Vec3 vector) {
        _out.Begin(name, Container::Object);
        Write("x", vector.x);
        Write("y", vector.y);
        Write("z", vector.z);
        _out.End();
    }

    /// Leaves out the text's id, which holds for one run of the game only.
    void Write(std::string_view name, const Localization& text) {
        _out.Begin(name, Container::Object);
        Write("Ru", text.Ru);
        Write("En", text.En);
        Write("De", text.De);
        _out.End();
    }

    void Write(std::string_view name, const CustomValue& value) {
        std::visit(
            [&]<class Held>(const Held& held) {
                if constexpr (std::same_as<Held, std::monostate>)
                    _out.Null(name);
                else
                    _out.Put(name, held);
            },
            value);
    }

    void Write(std::string_view name, const SavedGoal& goal) {
        _out.Begin(name, Container::Object);
        // On true the goal's class form stands in for Type and Parameters, so the loop below skips
        // these two.
        const bool hasClass = TryWriteGoalClass(goal, _out);
        ForEachMember<SavedGoal>([&](auto member) {
            const std::string_view memberName = member.name;
            if (!hasClass || (memberName != "Type" && memberName != "Parameters"))
                Write(memberName, goal.*member.pointer);
        });
        _out.End();
    }

    template <class T>
    void Write(std::string_view name, const std::optional<T>& value) {
        value ? Write(name, *value) : _out.Null(name);
    }

    template <class T>
    void Write(std::string_view name, const Own<T>& owned) {
        if (!owned)
            return _out.Null(name);
        const T& record = *owned;
        // The declared class itself needs no tag: StateReader creates a T where it finds none.
        if (typeid(record) == typeid(T))
            return Write(name, record);

        const bool isKnown = AnyTagBelow<T>([&]<class Derived>(TypeTag<Derived> tag) {
            if (typeid(record) != typeid(Derived))
                return false;
            // The cast lets the record overload go through Derived's members. Through T, those
            // that Derived adds would be lost.
            Write(name, static_cast<const Derived&>(record), tag.FullName);
            return true;
        });
        if (!isKnown)
            throw std::logic_error(fmt::format("{} is missing in TypeTags", typeid(record).name()));
    }

    // The count goes beside the list, into the object that holds it: for three goals of which two
    // are completed, it is 2.
    void Write(std::string_view name, const std::vector<SavedGoal>& goals) {
        // The explicit template argument picks the overload for lists. A plain call would come
        // back here without end.
        Write<std::vector<SavedGoal>>(name, goals);
        _out.Put("_completedGoals", static_cast<int32_t>(std::ranges::count_if(goals, &SavedGoal::_completed)));
    }

    template <std::ranges::range List>
    void Write(std::string_view name, const List& list) {
        _out.Begin(name, Container::Array);
        for (const auto& element : list)
            Write({}, element);
        _out.End();
    }

    // A map becomes an object with its keys as member names, in the order of the map. The number 7
    // turns into "7", which KeyOf in StateReader parses again.
    template <class Key, class Value, class Order>
    void Write(std::string_view name, const std::map<Key, Value, Order>& map) {
        _out.Begin(name, Container::Object);
        for (const auto& [key, value] : map) {
            if constexpr (DescribedEnum<Key>)
                Write(NameOf(key), value);
            else
                Write(fmt::to_string(key), value);
        }
        _out.End();
    }

    // Not owned: the encoder has to outlive the writer.
    Encoder& _out;
};

template <class Form>
std::string Encode(const PlayerState& state) {
    // A save is about as long as the one before. Growing to that step by step would cost more than all the writing.
    static size_t lastSize = 0;
    // Each Form has its own `lastSize`, so the sizes of BSON and JSON don't mix.
    Form encoder;
    // After a save of 80000 bytes this reserves 90000, which leaves an eighth for growth.
    encoder.Bytes.reserve(lastSize + lastSize / 8);
    StateWriter(encoder).Write({}, state);
    lastSize = encoder.Bytes.size();
    // Bytes is a member of a local, so without the move the return would copy the whole save.
    return std::move(encoder.Bytes);
}

}  // namespace

std::string ToBson(const PlayerState& state) {
    return Encode<BsonEncoder>(state);
}

std::string ToJson(const PlayerState& state) {
    return Encode<JsonEncoder>(state);
}

}  // namespace game::SaveFormat
