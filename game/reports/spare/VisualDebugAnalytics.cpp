/*
 * Shows an analytics event as a bubble with its name, to which a tutorial event adds its first
 * parameter if that is a string.
 */
#include "game/reports/spare/VisualDebugAnalytics.h"

#include "game/analytics/EventsData.h"
#include "game/interface/display/UIHelper.h"

namespace game {

void VisualDebugAnalytics::Send(std::string_view name, const AnalyticsParameters& parameters) {
    std::string text(name);
    if (name == EventsData::Tutorial::Name && !parameters.Entries().empty()) {
        if (const auto* step = std::get_if<std::string>(&parameters.Entries().front().second))
            text += ": " + *step;
    }
    UIHelper::ShowBubbleInfoUi({900, 800}, text);
}

}  // namespace game
