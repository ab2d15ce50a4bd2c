#include "game/settings/notifications/NotificationFile.h"

#include <fstream>
#include <utility>

#include <nlohmann/json.hpp>
#include <spdlog/spdlog.h>

#include "engine/device/Device.h"

namespace game {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(LocalNotification, Id, Title, Body, Channel, DeliveryTime, Data)

namespace {

std::filesystem::path PlanFile() {
    return engine::Device::DataFolder() / "notifications.jsonl";
}

}  // namespace

std::vector<LocalNotification> NotificationFile::Pending() {
    std::vector<LocalNotification> pending;
    std::ifstream file(PlanFile());
    for (std::string line; std::getline(file, line);) {
        try {
            pending.push_back(nlohmann::json::parse(line).get<LocalNotification>());
        } catch (const nlohmann::json::exception& error) {
            spdlog::warn("A line of {} is no notification: {}", PlanFile().string(), error.what());
        }
    }
    return pending;
}

void NotificationFile::Schedule(LocalNotification notification) {
    notification.Id = ++_lastId;
    if (!(std::ofstream(PlanFile(), std::ios::app) << nlohmann::json(notification) << std::endl))
        spdlog::warn("Cannot write a notification to {}", PlanFile().string());
}

void NotificationFile::RemoveAll() {
    _lastId = 0;
    if (std::error_code error; !std::filesystem::remove(PlanFile(), error) && error)
        spdlog::warn("Cannot remove {}: {}", PlanFile().string(), error.message());
}

std::optional<LocalNotification> NotificationFile::TakeLaunchNotification() {
    const std::optional<int> tapped = std::exchange(Tapped, std::nullopt);
    if (!tapped)
        return std::nullopt;
    for (const LocalNotification& notification : Pending()) {
        if (notification.Id == *tapped)
            return notification;
    }
    spdlog::warn("{} has no notification {}", PlanFile().string(), *tapped);
    return std::nullopt;
}

}  // namespace game
