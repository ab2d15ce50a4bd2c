#include <spdlog/sinks/base_sink.h>
#include <spdlog/spdlog.h>

#include "engine/core/Random.h"
#include "engine/device/TemporaryDataFolder.h"
#include "game/core/Content.h"
#include "game/developer/devkeys/Devkey.h"
#include "tests/play/driver/Scenario.h"
#include "tests/support/SampleOverlays.h"

namespace play {
namespace {

std::vector<std::string> errors;

class ErrorSink : public spdlog::sinks::base_sink<std::mutex> {
    void sink_it_(const spdlog::details::log_msg& message) override {
        if (message.level >= spdlog::level::err)
            errors.emplace_back(message.payload.begin(), message.payload.end());
    }
    void flush_() override {}
};

void Play(const std::filesystem::path& file, const std::filesystem::path& shots) {
    spdlog::set_level(spdlog::level::warn);
    spdlog::default_logger()->sinks().push_back(std::make_shared<ErrorSink>());
    setenv("LANGUAGE", "en", 1);  // the game starts in English on every developer's machine
    const TemporaryDataFolder data;
    Random::Shared().Seed(1);
    game::MountContent();
    tests::MountSampleOverlays();
    game::Devkey::AreAllowed = true;

    Scenario(errors, shots).Play(file);
    if (!errors.empty())
        throw std::runtime_error(fmt::format("the game logged an error: {}", errors.front()));
}

}  // namespace
}  // namespace play

int main(int argc, char** argv) {
    if (argc != 2 && !(argc == 4 && argv[2] == std::string_view("--shots"))) {
        fmt::print(stderr, "playtest SCENARIO.lua [--shots FOLDER]\n");
        return EXIT_FAILURE;
    }
    try {
        play::Play(argv[1], argc == 4 ? argv[3] : "");
    } catch (const std::exception& error) {
        fmt::print(stderr, "FAILED {}\n", error.what());
        return EXIT_FAILURE;
    }
    fmt::print("Played {}\n", argv[1]);
    return EXIT_SUCCESS;
}
