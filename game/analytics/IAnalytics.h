#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Describe.h"
#include "game/Game.h"

namespace game {

/// The parameters of one event, in the order in which they were first set.
class AnalyticsParameters {
public:
    /// An enumerator's name, which some services take and others leave out.
    struct Enumerator {
        std::string Name;
        bool operator==(const Enumerator&) const = default;
    };
    using Value = std::variant<std::monostate, int, int64_t, double, bool, std::string, Enumerator>;
    using Entry = std::pair<std::string, Value>;

    void Set(std::string_view name, Value value);
    const std::vector<Entry>& Entries() const { return _entries; }

    /// The described fields of a record of `EventsData`: its own, then those of its base. An empty text has no value.
    template <Described Record>
    static AnalyticsParameters Of(const Record& record) {
        AnalyticsParameters parameters;
        parameters.SetFields(record);
        return parameters;
    }

private:
    template <class Record>
    void SetFields(const Record& record) {
        using namespace boost::describe;
        boost::mp11::mp_for_each<describe_members<Record, mod_public>>([&](auto member) {
            std::string_view name = member.name;
            if constexpr (requires { Record::SentAs(name); })
                name = Record::SentAs(name);
            Set(name, ValueOf(record.*member.pointer));
        });
        boost::mp11::mp_for_each<describe_bases<Record, mod_public>>(
            [&]<class Base>(Base) { SetFields<typename Base::type>(record); });
    }

    static Value ValueOf(const std::string& text) { return text.empty() ? Value() : Value(text); }
    template <class Field>
    static Value ValueOf(Field field) {
        if constexpr (DescribedEnum<Field>)
            return Enumerator{NameOf(field).empty() ? std::to_string(static_cast<int>(field))
                                                    : std::string(NameOf(field))};
        else
            return field;
    }

    std::vector<Entry> _entries;
};

/// A sink for events and for the user's properties. This base drops them all.
class IAnalytics {
public:
    virtual ~IAnalytics() = default;

    virtual void Initialize(const Callback<>& onInitialized) { onInitialized(); }
    virtual void SetUserProperty(std::string_view /*name*/, std::string_view /*property*/) {}
    virtual void SetUserId(std::string_view /*id*/) {}
    virtual void LogRevenue(std::string_view /*productId*/, int /*quantity*/, double /*price*/) {}

    void LogEvent(std::string_view name, const AnalyticsParameters& parameters = {});
    void LogEvent(std::string_view name, std::string_view parameterName, AnalyticsParameters::Value parameter);
    template <Described Record>
    void LogEvent(std::string_view name, const Record& record) {
        LogEvent(name, AnalyticsParameters::Of(record));
    }
    template <Described Record>
    void LogEvent(const Record& record) {
        LogEvent(Record::Name, record);
    }

private:
    /// What this throws is logged: no report may cost the player anything.
    virtual void Send(std::string_view /*name*/, const AnalyticsParameters& /*parameters*/) {}
};

namespace AnalyticsLocator {

/// The sink that is told of everything.
IAnalytics& Current();
/// Sets the sink for all events. Null drops them again.
void Provide(std::unique_ptr<IAnalytics> analytics);

}  // namespace AnalyticsLocator
}  // namespace game
