#include "game/economy/rewards/RewardManager.h"
#include "game/interface/display/UIHelper.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

const Words storageWords([](Script& script, Player& /*player*/) {
    // What a field or a factory does with its goods when the player collects them.
    script.Register("bring_in", [](std::string item, int count) {
        if (!game::RewardManager::TryGiveItems({{item, count}}, game::CurrencySource::Unidentified, ""))
            game::UIHelper::ShowNotEnoughStorageUI();
    });
});

}  // namespace
}  // namespace play
