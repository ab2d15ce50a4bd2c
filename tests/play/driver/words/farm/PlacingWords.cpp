// A new building in the player's hand, without the way through the shop.

#include "engine/scene/Node.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/farm/SceneManager.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/views/SceneObjectView.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace game;

const Words placingWords([](Script& script, Player& player) {
    script.Register("start_placing", [&player](std::string kind) {
        for (const cfg::ShopItem& item : DB::instance->GameData.GetShopItems()) {
            if (item.PreviewSceneObject->Id != kind)
                continue;
            SceneManager::instance->Edit().CreatePreviewSceneObject(item.SceneObject->Id, kind, {}, true, Vec3(0),
                                                                    cfg::SceneZone::None, Sources::FromShop);
            return player.Wait(1.5f);
        }
        throw std::runtime_error(fmt::format("the shop sells no {}", kind));
    });
    script.Register("carried", [] {
        const SceneObjectView* view = SceneManager::instance->Edit().GetPreviewOrFlyingSceneObject();
        if (!view)
            throw std::runtime_error("nothing is carried");
        return std::tuple(view->GetBufferPosition().X, view->GetBufferPosition().Y, view->GetNode()->Name());
    });
});

}  // namespace
}  // namespace play
