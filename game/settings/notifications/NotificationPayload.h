#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

#include "game/configuration/Catalogue.h"

namespace game {

/// A building of the farm.
struct SlotNotificationTarget {
    int SlotName = 0;          ///< the object's id
    std::string BuildingName;  ///< its document's
    std::string SlotType = "Medium";

    bool operator==(const SlotNotificationTarget&) const = default;
};

enum class SpecialTarget { Vazezazi = 1, Requests, Mail, Bank, Director };
BOOST_DESCRIBE_ENUM(SpecialTarget, Vazezazi, Requests, Mail, Bank, Director)

/// A reminder after so many days away, which has nothing to show.
struct MultipleDaysTarget {
    int Days = 0;

    bool operator==(const MultipleDaysTarget&) const = default;
};

/// What the game shows when a notification is tapped.
using NotificationTarget = std::variant<MultipleDaysTarget, SlotNotificationTarget, SpecialTarget>;

std::string ToString(const NotificationTarget& target);

/// What a notification carries besides its words.
struct NotificationPayload {
    NotificationTarget Target;
    cfg::NotificationEvent Type{};
    /// In milliseconds: the delay of a dynamic notification, and of all others the moment.
    int64_t TimeMark = 0;

    std::string Pack() const;
    /// Reads what `Pack` has written. None for any other text.
    static std::optional<NotificationPayload> Unpack(std::string_view data);
};

struct UnpackedNotification {
    std::string Id;
    NotificationPayload Payload;
};

}  // namespace game
