#include "game/core/logging/LogUtils.h"

#include <spdlog/pattern_formatter.h>
#include <spdlog/spdlog.h>

namespace game::LogUtils {
namespace {

class LevelName : public spdlog::custom_flag_formatter {
    void format(const spdlog::details::log_msg& message, const std::tm&, spdlog::memory_buf_t& line) override {
        line.append(std::string_view(message.level >= spdlog::level::err    ? "Error"
                                     : message.level == spdlog::level::warn ? "Warning"
                                                                            : "Log"));
    }
    std::unique_ptr<custom_flag_formatter> clone() const override { return std::make_unique<LevelName>(); }
};

}  // namespace

std::unique_ptr<spdlog::formatter> MakeFormatter() {
    auto formatter = std::make_unique<spdlog::pattern_formatter>();
    formatter->add_flag<LevelName>('l').set_pattern("[%H:%M:%S.%e] %^%l%$: %v");
    return formatter;
}

void Register() {
    spdlog::set_formatter(MakeFormatter());
}

}  // namespace game::LogUtils
