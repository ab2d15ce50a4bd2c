#include "tests/play/driver/SaveCheck.h"

#include <algorithm>

#include <fmt/format.h>

#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveFormat.h"

namespace play {
namespace {

void RequireSameSave(std::string_view written, std::string_view again) {
    if (written == again)
        return;
    const size_t difference = std::ranges::mismatch(written, again).in1 - written.begin();
    const size_t from = difference - std::min<size_t>(difference, 80);
    const auto excerpt = [from](std::string_view save) {
        std::string text(save.substr(from, 120));
        std::ranges::replace_if(
            text, [](char byte) { return byte < ' '; }, '.');
        return text;
    };
    throw std::runtime_error(
        fmt::format("the farm doesn't survive a save:\n  was {}\n  is  {}", excerpt(written), excerpt(again)));
}

}  // namespace

void CheckThatTheFarmSurvivesASave() {
    using namespace game;
    using namespace game::SaveFormat;
    if (!GameController::Instance->IsGameLoaded)
        return;

    const PlayerState& state = *GameController::Instance->PlayerState;
    static std::string lastChecked;
    const std::string bson = ToBson(state);
    if (bson == lastChecked)
        return;
    const std::string json = ToJson(state);
    RequireSameSave(json, ToJson(FromJson(json)));
    RequireSameSave(bson, ToBson(FromBson(bson)));
    lastChecked = bson;
}

}  // namespace play
