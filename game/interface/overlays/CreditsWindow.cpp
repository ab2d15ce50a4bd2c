#include "engine/scene/ComponentClass.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/interface/UIManager.h"

namespace game {
namespace {

/// Thanks those whose work the game uses. All of it is in its template.
class CreditsWindow : public UIWindowBase {
    BOOST_DESCRIBE_CLASS(CreditsWindow, (UIWindowBase), (), (), ())
};
COMPONENT(CreditsWindow)

const Devkey credits("Windows", "Credits", [] { UIManager::instance->EnqueueWindow<CreditsWindow>(); });

}  // namespace
}  // namespace game
