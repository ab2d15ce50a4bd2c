#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "engine/ui/RectFrame.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {
namespace {

/// Put into the scene, it lets the Escape key close what is on top: by its cross, by "Cancel",
/// or as a tap beside it would.
class EscapeKey : public Component {
    static constexpr int Finger = -2;

    void Update(float /*deltaTime*/) override {
        if (!Input::KeyWentDown("Escape") || !Input::Touches().empty())
            return;
        for (const UIButton* button : FindAllAnywhere<UIButton>()) {
            const Vec2 middle = RectFrame::Of(button->GetNode()).ScreenArea().Center();
            if (button->IsWayOut() && IsInReach(*button, middle)) {
                // A finger of its own: what locks, asks or counts at a click does so here too.
                Input::PressFinger(Finger, middle);
                return Input::LiftFinger(Finger, middle);
            }
        }
        UIManager::instance->CloseAsByTapBeside();
    }

    static bool IsInReach(const UIButton& button, Vec2 pixel) {
        const std::vector<Hit> hits = Pick(pixel);
        return !hits.empty() && hits.front().Target->IsWithin(button.GetNode());
    }

    BOOST_DESCRIBE_CLASS(EscapeKey, (Component), (), (), ())
};
COMPONENT(EscapeKey)

}  // namespace
}  // namespace game
