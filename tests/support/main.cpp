#include <spdlog/sinks/base_sink.h>
#include <spdlog/spdlog.h>

#include "engine/assets/Assets.h"
#include "engine/core/Background.h"
#include "engine/core/Random.h"
#include "engine/device/TemporaryDataFolder.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sound.h"
#include "game/configuration/DB.h"
#include "game/core/Content.h"
#include "game/core/Unasked.h"
#include "tests/support/SampleOverlays.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

CaughtLog* catcher = nullptr;

class TestSink : public spdlog::sinks::base_sink<std::mutex> {
    void sink_it_(const spdlog::details::log_msg& message) override {
        const std::string text(message.payload.begin(), message.payload.end());
        if (catcher && message.level >= spdlog::level::warn)
            catcher->Lines.push_back(text);
        else if (message.level >= spdlog::level::err)
            ADD_FAILURE() << "Logged: " << text;
    }
    void flush_() override {}
};

class FreshEngine : public testing::EmptyTestEventListener {
    std::optional<TemporaryDataFolder> _dataFolder;

    void OnTestStart(const testing::TestInfo&) override {
        _dataFolder.emplace();
        setenv("LANGUAGE", "en", 1);
        game::MountContent();
        MountSampleOverlays();
        Screen::SetSize({1600, 900});
        Screen::SetSafeInsets({});
        Random::Shared().Seed(1);
        game::Unasked::Quests = false;
        game::Unasked::Lesson = [](std::string_view) { return false; };
    }

    void OnTestEnd(const testing::TestInfo&) override {
        Scene::UnloadAll();
        Input::CancelAll();
        Sound::StopAll();
        RunFrames(2);
        game::DB::Unload();
        Assets::ClearCache();
        Files::UnmountAll();
        _dataFolder.reset();
    }
};

}  // namespace

CaughtLog::CaughtLog() {
    catcher = this;
}

CaughtLog::~CaughtLog() {
    catcher = nullptr;
}

}  // namespace tests

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    spdlog::set_default_logger(std::make_shared<spdlog::logger>("", std::make_shared<tests::TestSink>()));
    testing::UnitTest::GetInstance()->listeners().Append(new tests::FreshEngine);
    const engine::Background::Shift workers;
    return RUN_ALL_TESTS();
}
