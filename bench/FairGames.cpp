#include <cmath>

#include <fmt/format.h>
#include <malloc.h>

#include "bench/Bench.h"
#include "bench/Start.h"
#include "engine/app/Application.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "game/fair/minigame/MiniGameBase.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "tests/support/FairGame.h"

namespace bench {
namespace {

using namespace game;

/// Steps until a button of that name shows.
UIButton& AwaitButton(Application& application, std::string_view name) {
    for (int frame = 0; frame < 6000; ++frame) {
        application.Step(1.0f / 60);
        for (UIButton* button : FindAllAnywhere<UIButton>()) {
            if (button->IsRunning() && button->GetNode()->Name() == name)
                return *button;
        }
    }
    throw std::runtime_error(fmt::format("{} does not show", name));
}

/// From the paid ticket to the game's first picture.
void StartRun(Application& application, const std::string& id) {
    tests::StartFairGame(id);
    while (FairManager::instance->IsPlaying() && !FindAnywhere<MiniGameBase>())
        application.Step(1.0f / 60);
    application.Draw();
}

/// The megabytes that twenty more runs leave behind.
double PlayTwentyRuns(Application& application, const std::string& id) {
    const auto replay = [&] {
        FindAnywhere<MiniGameBase>()->OnCloseRequest.Raise();
        AwaitButton(application, "_buttonStart");
        UIManager::instance->DeactivateTopWindow();
        StartRun(application, id);
        AwaitButton(application, "_playButton").OnClick.Raise();
        return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6;
    };
    const double before = replay();
    for (int run = 1; run < 20; ++run)
        replay();
    return replay() - before;
}

/// A fair game's start, its frames while `play` works the pointer, once before each, and its memory.
void MeasureGame(const std::string& id, std::string_view name, void (*play)(int frame)) {
    Application application({.Shown = Application::Output::OffScreen});
    const auto game = StartGame(application);
    application.GetRenderer().SetQuality(Qualities::Fast);
    application.Draw();

    Report(fmt::format("{}.start", name), MedianMilliseconds(1, [&] { StartRun(application, id); }), "ms");
    AwaitButton(application, "_playButton").OnClick.Raise();

    int frame = 0;
    const double milliseconds = MedianMilliseconds(241, [&] {
        play(frame++);
        application.Step(1.0f / 60);
        application.Draw();
    });
    Report(fmt::format("{}.frame_fast", name), milliseconds, "ms");
    Report(fmt::format("{}.twenty_games", name), PlayTwentyRuns(application, id), "MB");
}

/// Three times a second, each time a quarter turn further.
void SwipeRound(int frame) {
    const Vec2 middle = Screen::Size() / 2.0f;
    const float angle = glm::radians(90.0f * static_cast<float>(frame / 20));
    if (frame % 20 == 0)
        Input::PressFinger(0, middle);
    else if (frame % 20 == 2)
        Input::MoveFinger(0, middle + 100.0f * Vec2(std::cos(angle), std::sin(angle)));
    else if (frame % 20 == 4)
        Input::LiftFinger(0, middle);
}

/// One long drag that goes slowly round.
void SteerRound(int frame) {
    const Vec2 middle = Screen::Size() / 2.0f;
    const float angle = glm::radians(40.0f + static_cast<float>(frame));
    if (frame == 0)
        Input::PressFinger(0, middle);
    else
        Input::MoveFinger(0, middle + 100.0f * Vec2(std::cos(angle), std::sin(angle)));
}

/// The finger stays down.
void ChopAway(int frame) {
    if (frame == 0)
        Input::PressFinger(0, Screen::Size() / 2.0f);
}

const Measurement slice("slice", [] { MeasureGame("Slice", "slice", ChopAway); });
const Measurement tractor("tractor", [] { MeasureGame("Tractor", "tractor", SteerRound); });
const Measurement merge("merge", [] { MeasureGame("Merge2048", "merge", SwipeRound); });

}  // namespace
}  // namespace bench
