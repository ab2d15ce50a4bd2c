// What conversations can do to the camera. A name that no node has does nothing.

#include "engine/scene/Scene.h"
#include "game/camera/FarmCamera.h"
#include "game/scripting/LuaExtension.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

const LuaRegistrator cameraFunctions([](Script& script) {
    script.Register("lookAt", [](std::string name, bool isSmooth, float x, float y, float z) {
        if (const Node* target = FindNode(name))
            FarmCamera::LookAt(target->Position() + Vec3(x, y, z), false, isSmooth);
    });
    script.Register("follow", [](std::string name) {
        if (Node* target = FindNode(name))
            FarmCamera::Follow(LuaExtension::instance, target, Vec3(0), false);
    });
    script.Register("unlockCamera", [] {
        FarmCamera::CancelFollow();
        FarmCamera::Unlock();
    });
});

}  // namespace
}  // namespace game
