#include "tests/support/SampleOverlays.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/interface/UIManager.h"
#include "game/interface/pointing/HighlightController.h"

namespace tests {

using namespace game;

COMPONENT(FirstWindow)
COMPONENT(SecondWindow)
COMPONENT(UrgentWindow)
COMPONENT(SampleMenu)
COMPONENT(SamplePopup)

namespace {

const Devkey threeWindows("Tests", "Three windows", [] {
    UIManager::instance->EnqueueWindow<FirstWindow>();
    UIManager::instance->EnqueueWindow<UrgentWindow>();
    UIManager::instance->EnqueueWindow<SecondWindow>();
});
const Devkey largeWindow("Tests", "Large window", [] { UIManager::instance->EnqueueWindow<SecondWindow>(); });
const Devkey highlight("Tests", "Highlight house", [] {
    HighlightController::instance->EnablePass(FindNode("Red House"), true);
    DelayedCall(HighlightController::instance, 2, [] { HighlightController::instance->DisablePass(); });
});

}  // namespace

void MountSampleOverlays() {
    const auto mount = [](std::string_view path, std::string_view type, std::string_view fields,
                          std::string_view body) {
        Files::MountText(fmt::format("UI/{}.xml", path),
                         fmt::format(R"(<{0} anchors="stretch" {1}>{2}</{0}>)", type, fields, body));
    };
    const std::string_view window = R"(<Use template="UI/Frames/Window"/>)";
    const std::string_view popup = R"(<Use template="UI/Frames/Popup"/>)";
    mount("Windows/FirstWindow", "FirstWindow", "", window);
    mount("Windows/UrgentWindow", "UrgentWindow", "", window);
    mount("Windows/SecondWindow", "SecondWindow", R"(is-destroy-on-close="true")", R"(
        <Use template="UI/Frames/Window" size="1760 892" offset="0 -56">
          <Set node="Awning" active="true"/>
          <Set node="_titleIcon" active="true" picture="Signs/shop"/>
          <Set node="_title" text="Shop"/>
        </Use>)");
    mount("ContextMenus/SampleMenu", "SampleMenu", "", R"(<Panel name="MainBackground" look="card" size="400"/>)");
    mount("Popups/SamplePopup", "SamplePopup", "", popup);
    mount("Popups/OtherPopup", "SamplePopup", "", popup);
}

}  // namespace tests
