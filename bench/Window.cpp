#include <algorithm>

#include "bench/Bench.h"
#include "bench/Start.h"
#include "engine/app/Application.h"
#include "game/farm/hints/BuildingHints.h"
#include "game/farm/shop/UIWindowShop2.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "game/orders/window/UIWindowRequestList.h"
#include "tests/support/FarmObjects.h"

namespace bench {
namespace {

using namespace game;

/// The longest frame from the tap on a factory until its window stands, and the same for what is full of pictures;
/// each the first time and the second.
const Measurement opening("window.open", [] {
    Application application({.Shown = Application::Output::OffScreen});
    const auto runner = StartGame(application);
    const auto frame = [&] {
        application.Step(1.0f / 60);
        application.Draw();
    };
    UIManager& overlays = *UIManager::instance;
    SceneObjectView& bakery = *tests::PutOnFarm("Bakery").View();
    const std::pair<const char*, std::function<void()>> Ways[] = {
        {"window.open", [&] { bakery.EnterUi(); }},
        {"window.open_orders", [&] { overlays.EnqueueWindow<UIWindowRequestList>(); }},
        {"window.open_shop", [&] { overlays.EnqueueWindow<UIWindowShop2>(); }},
        {"window.open_hint", [&] { overlays.ActivatePopup<UIWindowBuildRatingHint>(); }},
    };
    for (const auto& [way, open] : Ways) {
        for (const char* time : {"", "_again"}) {
            const std::string name = std::string(way) + time;
            const double usual = MedianMilliseconds(61, frame);
            double longest = MedianMilliseconds(1, [&] { open(), frame(); });
            for (int count = 0; count < 40; ++count)
                longest = std::max(longest, MedianMilliseconds(1, frame));
            if (!overlays.TopWindow() && !overlays.TopPopup())
                throw std::runtime_error(name + " has opened nothing");
            Report(name, longest, "ms");
            Report(name + ".frame_before", usual, "ms");
            overlays.DeactivateTop();
        }
    }
});

}  // namespace
}  // namespace bench
