#include "game/settings/notifications/NotificationPayload.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "game/Game.h"
#include "game/configuration/documents/Mail.h"
#include "game/core/utils/JsonHelper.h"

namespace game {
namespace {

using nlohmann::json;

std::string TargetTag(std::string_view className) {
    return fmt::format("Quillmoor.Hollowbeck.Games.Farm.Notifications.{}, Quillmoor.Ostrevan", className);
}

const std::string SlotTag = TargetTag("SlotNotificationTarget");
const std::string SpecialTag = TargetTag("SpecialNotificationTarget");
const std::string DaysTag = TargetTag("MultipleDaysTarget");

json WriteTarget(const NotificationTarget& target) {
    if (const auto* slot = std::get_if<SlotNotificationTarget>(&target)) {
        return {{"$type", SlotTag},
                {"Name", slot->SlotName},
                {"Type", slot->SlotType},
                {"Building", slot->BuildingName},
                {"ValidTarget", true}};
    }
    if (const auto* special = std::get_if<SpecialTarget>(&target))
        return {{"$type", SpecialTag}, {"Target", static_cast<int>(*special)}, {"ValidTarget", true}};
    return {{"$type", DaysTag}, {"Days", std::get<MultipleDaysTarget>(target).Days}, {"ValidTarget", false}};
}

template <class Enum>
Enum ReadEnumerator(const json& number) {
    const auto value = static_cast<Enum>(number.get<int>());
    if (NameOf(value).empty())
        throw std::out_of_range("no such enumerator");
    return value;
}

NotificationTarget ReadTarget(const json& target) {
    const auto tag = target.at("$type").get<std::string>();
    if (tag == SlotTag)
        return SlotNotificationTarget{target.at("Name"), target.at("Building"), target.at("Type")};
    if (tag == SpecialTag)
        return ReadEnumerator<SpecialTarget>(target.at("Target"));
    if (tag == DaysTag)
        return MultipleDaysTarget{target.at("Days")};
    throw std::out_of_range("no such target");
}

}  // namespace

std::string ToString(const NotificationTarget& target) {
    if (const auto* slot = std::get_if<SlotNotificationTarget>(&target)) {
        return fmt::format("Slot Name:{0}; Slot Type:{1}; Building on slot: {2}", slot->SlotName, slot->SlotType,
                           slot->BuildingName.empty() ? "None" : slot->BuildingName);
    }
    if (const auto* special = std::get_if<SpecialTarget>(&target))
        return fmt::format("Target: {}", NameOf(*special));
    return fmt::format("Notification day: {0}", std::get<MultipleDaysTarget>(target).Days);
}

std::string NotificationPayload::Pack() const {
    return JsonHelper::ObjectDictionaryToJSON(
        {{"target", WriteTarget(Target)}, {"type", static_cast<int>(Type)}, {"timeMark", TimeMark}});
}

std::optional<NotificationPayload> NotificationPayload::Unpack(std::string_view data) {
    try {
        const JsonHelper::ObjectDictionary members = JsonHelper::JSONToObjectDictionary(data);
        return NotificationPayload{ReadTarget(members.at("target")),
                                   ReadEnumerator<cfg::NotificationEvent>(members.at("type")), members.at("timeMark")};
    } catch (const std::exception&) {
        return std::nullopt;
    }
}

}  // namespace game
