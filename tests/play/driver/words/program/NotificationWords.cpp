/*
 * Finds the pending notification for an event and either tells a script about it or reopens the
 * game as if it had been tapped. Both words look it up through Planned, which compares the name of
 * the type in each payload.
 */
#include "engine/core/Parse.h"
#include "engine/time/WallClock.h"
#include "game/configuration/documents/Mail.h"
#include "game/settings/notifications/NotificationFile.h"
#include "game/settings/notifications/NotificationPayload.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

/// The first of that event; an empty one where there is none.
game::LocalNotification Planned(std::string_view event) {
    for (const game::LocalNotification& notification : game::NotificationFile::Pending()) {
        // The payload is unpacked before its type can be compared, so one that cannot be unpacked
        // throws, even if it belongs to another event.
        if (NameOf(game::NotificationPayload::Unpack(notification.Data).value().Type) == event)
            return notification;
    }
    return {};
}

const Words notificationWords([](Script& script, Player& player) {
    script.Register("planned", [](std::string event) {
        const game::LocalNotification planned = Planned(event);
        // DeliveryTime counts milliseconds since the epoch. What is left of it is given in
        // minutes, as ratio<60> says: 90 seconds give 1.5, and a time already past gives a
        // negative number.
        const auto wait = std::chrono::milliseconds(planned.DeliveryTime) - WallClock::Now().time_since_epoch();
        return std::tuple(planned.Id, std::chrono::duration<double, std::ratio<60>>(wait).count(), planned.Body);
    });
    script.Register("reopen_from", [&player](std::string event, std::optional<int> minutes) {
        // Minutes left out count as 0. The notification is looked up inside the callback, so it is
        // taken from the list as it stands at that moment and not when the word is called.
        player.StayAway(std::chrono::minutes(minutes.value_or(0)),
                        [&] { game::NotificationFile::Tapped = Planned(event).Id; });
    });
});

}  // namespace
}  // namespace play
