#include <cmath>

#include <fmt/format.h>

#include "bench/Bench.h"
#include "bench/Start.h"
#include "engine/app/Application.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "game/economy/InventoryManager.h"
#include "game/fair/FairManager.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace bench {
namespace {

using namespace game;

/// The frames of a fair game while `play` works the pointer, once before each.
void MeasureGame(const std::string& id, std::string_view name, void (*play)(int frame)) {
    Application application({.Shown = Application::Output::OffScreen});
    const auto game = StartGame(application);
    application.GetRenderer().SetQuality(Qualities::Fast);

    FairManager& fair = *FairManager::instance;
    if (!fair.IsGameActivated(id))
        fair.UnlockFutureGame(id);
    if (!fair.TrySelectGame(id))
        throw std::runtime_error("the fair has no game " + id);
    InventoryManager::instance->Put(InventoryManager::FairTicket(), FairManager::GamePrice());
    fair.Start();

    UIButton* playButton = nullptr;
    for (int frame = 0; !playButton; ++frame) {
        if (frame > 6000)
            throw std::runtime_error(id + " does not start");
        application.Step(1.0f / 60);
        for (UIButton* button : FindAllAnywhere<UIButton>()) {
            if (button->IsRunning() && button->GetNode()->Name() == "_playButton")
                playButton = button;
        }
    }
    playButton->OnClick.Raise();

    int frame = 0;
    const double milliseconds = MedianMilliseconds(241, [&] {
        play(frame++);
        application.Step(1.0f / 60);
        application.Draw();
    });
    Report(fmt::format("{}.frame_fast", name), milliseconds, "ms");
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

const Measurement merge("merge", [] { MeasureGame("Merge2048", "merge", SwipeRound); });

}  // namespace
}  // namespace bench
