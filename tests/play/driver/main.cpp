#include <spdlog/sinks/base_sink.h>
#include <spdlog/spdlog.h>

#include "engine/core/Background.h"
#include "engine/core/Random.h"
#include "engine/device/Device.h"
#include "engine/device/TemporaryDataFolder.h"
#include "game/core/Content.h"
#include "game/core/Unasked.h"
#include "game/developer/devkeys/Devkey.h"
#include "tests/play/driver/SaveCheck.h"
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

struct Options {
    std::filesystem::path Scenario, Shots, Data;
    bool IsHeavy = false;
};

std::optional<Options> ReadOptions(std::span<char*> arguments) {
    Options options;
    for (auto argument = arguments.begin(); argument != arguments.end(); ++argument) {
        const std::string_view word = *argument;
        const bool hasValue = argument + 1 != arguments.end();
        if (word == "--shots" && hasValue)
            options.Shots = *++argument;
        else if (word == "--data" && hasValue)
            options.Data = *++argument;
        else if (word == "--heavy")
            options.IsHeavy = true;
        else if (word.ends_with(".lua") && options.Scenario.empty())
            options.Scenario = word;
        else
            return std::nullopt;
    }
    return options.Scenario.empty() ? std::nullopt : std::optional(options);
}

void Play(const Options& options) {
    spdlog::set_level(spdlog::level::warn);
    spdlog::default_logger()->sinks().push_back(std::make_shared<ErrorSink>());
    setenv("LANGUAGE", "en", 1);  // the game starts in English on every developer's machine
    const TemporaryDataFolder data;
    const Background::Shift workers;  // ended before the folder goes, too
    if (!options.Data.empty())
        Device::SetDataFolder(options.Data);
    Random::Shared().Seed(1);
    game::MountContent();
    tests::MountSampleOverlays();
    game::Devkey::AreAllowed = true;
    game::Unasked::Quests = false;
    game::Unasked::Hints = false;
    game::Unasked::Letters = false;
    game::Unasked::Offers = false;
    game::Unasked::Lesson = [](std::string_view) { return false; };

    {
        Scenario scenario(errors, options.Shots);
        if (options.IsHeavy)
            scenario.AfterEachStep(CheckThatTheFarmSurvivesASave);
        try {
            scenario.Play(options.Scenario);
        } catch (const std::exception&) {
            scenario.ShowFailure(options.Scenario.stem());
            throw;
        }
    }
    if (!errors.empty())
        throw std::runtime_error(fmt::format("the game logged an error: {}", errors.front()));
}

}  // namespace
}  // namespace play

int main(int argc, char** argv) {
    const auto options = play::ReadOptions({argv + 1, argv + argc});
    if (!options) {
        fmt::print(stderr, "playtest SCENARIO.lua [--shots FOLDER] [--data FOLDER] [--heavy]\n");
        return EXIT_FAILURE;
    }
    try {
        play::Play(*options);
    } catch (const std::exception& error) {
        fmt::print(stderr, "FAILED {}\n", error.what());
        return EXIT_FAILURE;
    }
    fmt::print("Played {}\n", options->Scenario.string());
    return EXIT_SUCCESS;
}
