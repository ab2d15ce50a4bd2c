// What endurance runs ask of a farm, whatever has been done to it.

#include <nlohmann/json.hpp>

#include "engine/input/Pick.h"
#include "game/camera/FarmCamera.h"
#include "game/interface/UIManager.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveFormat.h"
#include "tests/play/driver/SaveCheck.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

const Words soundnessWords([](Script& script, Player&) {
    using namespace game;
    // Names the first lock it finds, asking for the camera, then clicks, then activities that
    // block. An empty answer means that none of the three is left, so a script can print the word
    // as the reason.
    script.Register("lock_left", []() -> std::string {
        if (FarmCamera::Instance->IsLocked())
            return "camera";
        if (!MayClick(*FarmCamera::Instance->GetNode()))
            return "clicks";
        return UIManager::instance->HasBlockingActivities() ? "activity" : "";
    });
    script.Register("expect_no_debts", [] {
        const InventoryState& holdings = GameController::Instance->PlayerState->InventoryState;
        // Both stores are checked. A count of 0 is allowed, and the first one below it ends the
        // script with the item and the number.
        for (const auto* counts : {&holdings.Inventory, &holdings.NewWorkerItems}) {
            for (const auto& [item, count] : *counts) {
                if (count < 0)
                    throw std::runtime_error(fmt::format("the player has {} of {}", count, item));
            }
        }
    });
    script.Register("expect_save_survives", CheckThatTheFarmSurvivesASave);
    // Without the farm's objects and workers: there are more of them whenever the player buys one.
    script.Register("save_kilobytes", [] {
        // Works on a JSON copy, so the player's state keeps its workers and objects. at() throws
        // if a section is not there, so a section that gets another name cannot slip into the
        // measure unnoticed.
        auto save = nlohmann::json::parse(SaveFormat::ToJson(*GameController::Instance->PlayerState));
        save.at("WorkerState").erase("Workers");
        for (nlohmann::json& scene : save.at("ScenesState").at("ScenesDiff"))
            scene.erase("SceneObjects");
        // The size of the save as compact JSON in thousands of bytes: 12345 bytes give 12.345.
        return save.dump().size() / 1e3;
    });
});

}  // namespace
}  // namespace play
