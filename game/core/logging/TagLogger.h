#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "engine/core/Describe.h"
#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

BOOST_DEFINE_ENUM_CLASS(LogType, Error, Assert, Warning, Log, Exception);

/// What marks the log lines of one class.
struct LogTag {
    std::string Name;
    std::optional<engine::Color> Color;
    bool Enabled = true;

    /// Fills the tag from its line of the settings, and gives the name of its class; none for too few fields.
    std::optional<std::string> Deserialize(std::string_view line);
    /// The name, in markup for its colour if it has one.
    std::string ToString() const;
};

/// The settings of tagged logging. Their text is a line of levels, then a line for each tag:
///
///     Error;Warning
///     +;Net;#FF8000;NetworkEngine       "+" if it is enabled, its name, its colour, its class
struct TagLogger {
    std::set<LogType> ActiveLogLevels{LogType::Error, LogType::Assert, LogType::Warning, LogType::Log,
                                      LogType::Exception};
    std::map<std::string, LogTag> Tags;  ///< by the name of the class

    /// Those of "logger.txt", read at the first call. What is wrong with that is logged, and leaves the initial ones.
    static const TagLogger& Settings();

    /// Skips a tag with too few fields. Throws a ContentError for an unknown level, before any tag is read.
    void LoadData(std::string_view text);
    void ReadActiveLogLevels(std::string_view line);
    void ReadTags(std::string_view lines);
};

}  // namespace game
