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

/// The mark on the log lines of one class.
struct LogTag {
    std::string Name;
    std::optional<engine::Color> Color;
    bool Enabled = true;

    /// Fills the tag from its line of the settings, and gives the name of the class that it marks. None for a line with
    /// too few fields.
    std::optional<std::string> Deserialize(std::string_view line);
    /// The tag's name, in markup for its colour if it has one.
    std::string ToString() const;
};

/// The settings of logging by tags, by which nothing logs at present: they are only read, so that a fault in them
/// shows. Their text is a line of levels, then a line for each tag:
///
///     Error;Warning
///     +;Net;#FF8000;NetworkEngine       "+" if it is enabled, its name, its colour, its class
struct TagLogger {
    std::set<LogType> ActiveLogLevels{LogType::Error, LogType::Assert, LogType::Warning, LogType::Log,
                                      LogType::Exception};
    std::map<std::string, LogTag> Tags;  ///< by the name of the class that each marks

    /// The settings in "logger.txt", which is read at the first call. What is wrong there is logged, and leaves the
    /// defaults.
    static const TagLogger& Settings();

    /// Reads a text of settings. Skips a tag with too few fields. Throws a ContentError for an unknown level, before
    /// any tag is read.
    void LoadData(std::string_view text);
    void ReadActiveLogLevels(std::string_view line);
    void ReadTags(std::string_view lines);
};

}  // namespace game
