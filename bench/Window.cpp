#include <algorithm>

#include "bench/Bench.h"
#include "bench/Start.h"
#include "engine/app/Application.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "tests/support/FarmObjects.h"

namespace bench {
namespace {

using namespace game;

/// The longest frame from the tap on a factory until its window stands, the first time and the second.
const Measurement opening("window.open", [] {
    Application application({.Shown = Application::Output::OffScreen});
    const auto runner = StartGame(application);
    const auto frame = [&] {
        application.Step(1.0f / 60);
        application.Draw();
    };
    SceneObjectView& bakery = *tests::PutOnFarm("Bakery").View();
    for (const char* name : {"window.open", "window.open_again"}) {
        const double usual = MedianMilliseconds(61, frame);
        double longest = MedianMilliseconds(1, [&] { bakery.EnterUi(), frame(); });
        for (int count = 0; count < 40; ++count)
            longest = std::max(longest, MedianMilliseconds(1, frame));
        if (!UIManager::instance->TopWindow())
            throw std::runtime_error("the factory's window has not opened");
        Report(name, longest, "ms");
        Report(fmt::format("{}.frame_before", name), usual, "ms");
        UIManager::instance->DeactivateTopWindow();
    }
});

}  // namespace
}  // namespace bench
