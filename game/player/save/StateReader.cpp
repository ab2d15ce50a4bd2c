// One `Read` for each kind of value that saved records hold, and one for all the records.

#include <algorithm>
#include <cfloat>
#include <limits>

#include "engine/core/Strings.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/GameVersion.h"
#include "game/core/time/TimeUtils.h"
#include "game/player/save/GoalForm.h"
#include "game/player/save/TypeTags.h"

namespace game::SaveFormat {
namespace {

/// By how much the clock has been put back since the save that is being read was written. The save's moments go back
/// with it: timers would stand still until the clock has come there again, and the day's quest would stay.
thread_local std::chrono::milliseconds clockPutBack{0};

/// Each function fills a value that has its default. A null leaves it at that, and none of them is called for one.
struct StateReader {
    template <class T>
    static bool ReadMember(const SavedValue& object, std::string_view name, T& field) {
        const std::optional<SavedValue> saved = object.Member(name);
        if (saved && !saved->IsNull())
            Read(*saved, field);
        return saved.has_value();
    }

    /// False if the data has none of the record's members.
    template <Described Record>
    static bool Read(const SavedValue& saved, Record& record) {
        bool hasAny = false;
        ForEachMember<Record>([&](auto member) { hasAny |= ReadMember(saved, member.name, record.*member.pointer); });
        return hasAny;
    }

    static void Read(const SavedValue& saved, bool& value) { value = saved.Bool(); }
    static void Read(const SavedValue& saved, int& value) { value = static_cast<int>(saved.Integer(INT_MIN, INT_MAX)); }
    static void Read(const SavedValue& saved, int64_t& value) { value = saved.Integer(INT64_MIN, INT64_MAX); }
    static void Read(const SavedValue& saved, double& value) { value = saved.Number(); }
    static void Read(const SavedValue& saved, std::string& value) { value = saved.Text(); }
    static void Read(const SavedValue& saved, TimeSpan& value) { value = saved.Span(); }
    static void Read(const SavedValue& saved, CustomValue& value) { value = saved.Any(); }

    static void Read(const SavedValue& saved, TimerState& timer) {
        Read<TimerState>(saved, timer);
        if (clockPutBack > clockPutBack.zero() && !timer.Paused())
            timer.Delta(int64_t{clockPutBack.count()});
    }

    static void Read(const SavedValue& saved, DateTime& date) {
        date = saved.Date();
        if (date > DateTime())
            date -= clockPutBack;
    }

    static void Read(const SavedValue& saved, float& value) {
        value = static_cast<float>(std::clamp<double>(saved.Number(), -FLT_MAX, FLT_MAX));
    }

    static void Read(const SavedValue& saved, Vec3& vector) {
        ReadMember(saved, "x", vector.x);
        ReadMember(saved, "y", vector.y);
        ReadMember(saved, "z", vector.z);
    }

    template <DescribedEnum Enum>
    static void Read(const SavedValue& saved, Enum& value) {
        using Limits = std::numeric_limits<std::underlying_type_t<Enum>>;
        value = static_cast<Enum>(saved.Integer(Limits::min(), Limits::max()));
        if (NameOf(value).empty())
            throw saved.Error("is none of the values that it can have");
    }

    static void Read(const SavedValue& saved, SavedGoal& goal) {
        Read<SavedGoal>(saved, goal);
        ReadGoalClass(saved, goal);
    }

    template <class T>
    static void Read(const SavedValue& saved, std::optional<T>& value) {
        Read(saved, value.emplace());
    }

    template <class T>
    static void Read(const SavedValue& saved, Own<T>& owned) {
        std::string tag;
        ReadMember(saved, TypeMember, tag);
        const auto readAs = [&]<class Class>(TypeTag<Class>) {
            Own<Class> record = Make<Class>();
            Read(saved, *record);
            owned = std::move(record);
            return true;
        };
        const auto readIfNamed = [&](auto known) {
            return ClassNameOf(known.FullName) == ClassNameOf(tag) && readAs(known);
        };

        if (tag.empty())
            readAs(TypeTag<T>());
        else if (!AnyTagBelow<T>(readIfNamed))
            throw saved.Error("is of a class that cannot stand there");
    }

    /// False for a null in place of a record: lists and maps leave it out.
    template <class T>
    static bool ReadElement(const SavedValue& saved, T& element) {
        if (saved.IsNull())
            return !Described<T> && !IsInstanceOf<T, Own>;
        Read(saved, element);
        return true;
    }

    template <std::ranges::range List>
    static void Read(const SavedValue& saved, List& list) {
        list.clear();
        saved.VisitElements([&](const SavedValue& savedElement) {
            if (typename List::value_type element{}; ReadElement(savedElement, element))
                list.insert(list.end(), std::move(element));
        });
    }

    template <class T, size_t Size>
    static void Read(const SavedValue& saved, std::array<T, Size>& array) {
        size_t index = 0;
        saved.VisitElements([&](const SavedValue& element) {
            if (index == Size)
                throw saved.Error("is too long");
            ReadElement(element, array[index++]);
        });
    }

    template <class Key, class Value, class Order>
    static void Read(const SavedValue& saved, std::map<Key, Value, Order>& map) {
        saved.VisitMembers([&](const SavedValue& member) {
            if (Value value{}; ReadElement(member, value))
                map.insert_or_assign(KeyOf<Key>(member), std::move(value));
        });
    }

    template <class Key>
    static Key KeyOf(const SavedValue& member) {
        std::optional<Key> key;
        if constexpr (DescribedEnum<Key>) {
            boost::mp11::mp_for_each<boost::describe::describe_enumerators<Key>>([&](auto enumerator) {
                if (EqualsIgnoringCase(enumerator.name, member.Name()))
                    key = enumerator.value;
            });
        } else if constexpr (std::same_as<Key, int>) {
            key = NumberIn<int>(member.Name());
        } else {
            key = member.Name();
        }
        if (!key)
            throw member.Error("is no key of this map");
        return *key;
    }
};

/// Zeros at its end make no version a newer one.
std::vector<int> SignificantNumbers(std::string_view version) {
    std::vector<int> numbers = NumbersOfVersion(version);
    while (!numbers.empty() && numbers.back() == 0)
        numbers.pop_back();
    return numbers;
}

/// Looked at before all else: what a newer game writes may not fit this one's records, and is not damaged for that.
void RefuseNewerSave(const SavedValue& root) {
    const std::optional<SavedValue> meta = root.Member("Meta");
    if (!meta || meta->IsNull())
        return;
    int layout = 0;
    std::string build;
    StateReader::ReadMember(*meta, "Version", layout);
    StateReader::ReadMember(*meta, "BuildVersion", build);
    if (layout > static_cast<int>(MetaInfoState::CurrentVersion) ||
        SignificantNumbers(build) > SignificantNumbers(GameVersion))
        throw TooNew("It is from version '" + build + "' of the game, with layout " + std::to_string(layout) + ".");
}

/// 0 also for a moment that no clock has shown: a save may hold any number.
std::chrono::milliseconds TimeAheadOfNow(const SavedValue& root) {
    constexpr int64_t ACentury = int64_t{100} * 365 * 24 * 3600 * 1000;
    int64_t written = 0;
    if (const std::optional<SavedValue> meta = root.Member("Meta"); meta && !meta->IsNull())
        StateReader::ReadMember(*meta, "TimeStamp", written);
    const int64_t now = TimeUtils::CurrentUnixTime();
    return std::chrono::milliseconds(now < written && written < now + ACentury ? written - now : 0);
}

/// Puts back the moments that records keep as numbers, where below 1 is none. Timers and dates have done so themselves.
void PutBackNumbers(PlayerState& state) {
    const auto putBack = [](int64_t unitsPerSecond) {
        return [units = clockPutBack.count() * unitsPerSecond / 1000](int64_t& moment) {
            if (moment > 0)
                moment -= units;
        };
    };
    const auto seconds = putBack(1), millis = putBack(1000);
    seconds(state.ActivityState.LastActiveDate);
    seconds(state.ActivityState.RegDate);
    if (const auto& quest = state.GameQuestsState.DailyQuest)
        seconds(quest->ActivationTime);

    millis(state.Meta.TimeStamp);
    for (TriggeredOffer& offer : state.BillingState.TriggerOfferState.ShownOffers)
        millis(offer.ShowTimeStamp);
    MailState& mail = state.MailState;
    millis(mail.LastMessageDate);
    for (auto& [id, date] : mail.Preset.LoadedDates)
        millis(date);
    const auto putBackEach = [&](const auto& letters) {
        for (const auto& letter : letters)
            millis(letter->Date);
    };
    putBackEach(mail.Local.StoredSceneObjects);
    putBackEach(mail.Local.StoredWorkers);
    putBackEach(mail.Local.StoredMessages);
    putBackEach(mail.Local.StoredRewards);
    for (const auto& letter : mail.Local.StoredMessages)
        millis(letter->EndDate);
}

/// What the game counts on without asking. It is put right and not refused: a farm is worth more than one odd number.
void MendOddValues(PlayerState& state) {
    state.LevelManagerState.Level = std::max(state.LevelManagerState.Level, 1);
    state.LevelManagerState.Experience = std::max<int64_t>(state.LevelManagerState.Experience, 0);
    state.InventoryState.InventoryLevel = std::max(state.InventoryState.InventoryLevel, 1);
    for (auto& [item, count] : state.InventoryState.Inventory)
        count = std::max(count, 0);
    for (float* volume : {&state.GameSettingsState.MusicVolume, &state.GameSettingsState.SfxVolume})
        *volume = std::clamp(*volume, 0.0f, 1.0f);
    for (auto& [scene, difference] : state.ScenesState.ScenesDiff) {
        for (auto& [id, object] : difference.SceneObjects)
            object->Id = id;
    }
}

PlayerState Decode(void (*parse)(std::string_view, const SavedValue::Visit&), std::string_view data) {
    PlayerState state;
    parse(data, [&](const SavedValue& root) {
        RefuseNewerSave(root);
        clockPutBack = TimeAheadOfNow(root);
        if (!StateReader::Read(root, state))
            throw root.Error("has nothing of a farm");
    });
    PutBackNumbers(state);
    MendOddValues(state);
    return state;
}

}  // namespace

PlayerState FromBson(std::string_view bytes) {
    return Decode(SavedValue::ParseBson, bytes);
}

PlayerState FromJson(std::string_view text) {
    return Decode(SavedValue::ParseJson, text);
}

}  // namespace game::SaveFormat
