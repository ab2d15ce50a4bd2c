// The objects on the farm: putting them there, naming them, and checking that all agree.

#include "tests/play/driver/words/farm/FarmWords.h"

#include "engine/draw/Screen.h"
#include "engine/scene/Node.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/SceneManager.h"
#include "game/farm/scene/GroundPoints.h"
#include "game/farm/views/SceneObjectView.h"
#include "tests/play/driver/Words.h"
#include "tests/support/FarmObjects.h"

namespace play {

using namespace game;

SceneObjectBase& ObjectNamed(const ScriptValue& name) {
    const SceneManager& scene = *SceneManager::instance;
    if (std::holds_alternative<std::string>(name.Value)) {
        if (const auto kind = scene.GetObjectsByDataId(name.As<std::string>()); !kind.empty())
            return *kind.back();
    } else if (SceneObjectBase* object = scene.GetObjectById(name.As<int>())) {
        return *object;
    }
    throw std::runtime_error(fmt::format("the farm has no object {}", name.ToText()));
}

namespace {

const Words farmWords([](Script& script, Player& player) {
    script.Register("put", [&player](std::string kind, std::optional<int> x, std::optional<int> y,
                                     std::optional<bool> turned) {
        const auto position = x && y ? std::optional(Point{*x, *y}) : std::nullopt;
        const int id = tests::PutOnFarm(kind, position, turned == true ? RotationType::Right : RotationType::Left).Id();
        player.Wait(0);
        return id;
    });
    script.Register("take_away", [](ScriptValue name) { SceneManager::instance->RemoveObject(ObjectNamed(name)); });

    script.Register("object", [](ScriptValue name) { return ObjectNamed(name).View()->GetNode()->Name(); });
    script.Register("objects", [](std::optional<std::string> kind) {
        std::vector<int> ids;
        for (const SceneObjectBase* object : SceneManager::instance->SceneObjects()) {
            if (!kind || object->DataId() == kind)
                ids.push_back(object->Id());
        }
        return ids;
    });
    script.Register("stands", [](ScriptValue name) {
        const SceneObjectBase& object = ObjectNamed(name);
        return std::tuple(object.Position().X, object.Position().Y, object.SavedRotation() == RotationType::Right,
                          object.DataId());
    });
    script.Register("shape", [](ScriptValue name) {
        const cfg::SceneObject& data = ObjectNamed(name).Data();
        return std::tuple(std::string(NameOf(data.Type)), data.Size->Width, data.Size->Height);
    });
    script.Register("ground", [](float x, float z) {
        const Vec2 share = FarmCamera::Instance->EngineCamera()->WorldToViewport({x, 0, z});
        return std::vector{share.x, 1 - share.y};
    });
    script.Register("look_at", [&player](float x, float z) {
        FarmCamera::CancelLook();
        FarmCamera::Instance->ClearScroll();
        FarmCamera::Instance->SetPosition({x, 0, z});
        player.Wait(0.1f);
    });
    script.Register("mode", [] { return std::string(NameOf(SceneManager::instance->CurrentGameMode())); });
    script.Register("expect_farm_in_order", [] {
        if (const std::vector<std::string> faults = tests::FarmDisagreements(); !faults.empty())
            throw std::runtime_error(fmt::format("{}", fmt::join(faults, "; ")));
    });
});

}  // namespace
}  // namespace play
