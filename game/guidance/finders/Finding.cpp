/*
 * Finds the object that a "show me" means and brings camera and arrow to it. `GetSo` ranks
 * candidates through `Best` and falls back on `SiteOf`; the view or null then goes to
 * `ShowOnFarm`, whose false sends `ShowSiteOrShop` on to the shop. The shop is reached by a new
 * find through `FindManager`, not through the `PointerFinder` at hand. No state is kept here
 * between calls.
 */
#include "game/guidance/finders/Finding.h"

#include "engine/core/Parse.h"
#include "engine/input/Input.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/documents/Quests.h"
#include "game/farm/SceneManager.h"
#include "game/farm/models/ConstructionSpot.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/finding/FindManager.h"

namespace game::Finding {

float DistanceToCamera(const SceneObjectView& view) {
    return glm::distance(view.OffsetTransform()->Position(), FarmCamera::Instance->Position());
}

SceneObjectView* SiteOf(std::string_view id) {
    auto sites = SceneManager::instance->GetObjectsByType<ConstructionSpot>();
    std::erase_if(sites, [id](const ConstructionSpot* site) { return !id.empty() && !site->DoesBuildObject(id); });
    return SceneManager::instance->GetObjectView(Best(sites, std::mem_fn(&ConstructionSpot::TimeLeft)));
}

SceneObjectView* GetSo(const PointerFinder& find) {
    const std::string& id = find.Data.Target;
    if (find.IdType == PointerFinder::Types::None)
        return nullptr;
    // A state id stands for one particular object, so neither distance nor a construction site
    // comes into it. The target must parse as a number.
    if (find.IdType == PointerFinder::Types::FromStateId)
        return SceneManager::instance->GetObjectViewById(ParseAs<int>(id));
    SceneObjectView* nearest = Best(SceneManager::instance->GetObjectViewsByDataId(id), DistanceToCamera);
    return nearest ? nearest : SiteOf(id);
}

void LookAt(const Node& target) {
    FarmCamera::LookAt(target.Position(), false, false);
}

bool ShowOnFarm(PointerFinder& find, const SceneObjectView* view) {
    if (!view)
        return false;
    LookAt(*view->OffsetTransform());
    find.PointAt(view->OffsetTransform(), PointerType::World, view->GetNode());
    return true;
}

void SayWhyNot(std::string_view term) {
    UIHelper::ShowBubbleInfoUi(Input::PointerPosition(), term);
}

void ShowInShop(std::string_view id) {
    if (id.empty())
        FindManager::instance->FindTarget(cfg::FindTarget::OnHud, "Shop");
    else
        FindManager::instance->FindTarget(cfg::FindTarget::InShop, id);
}

void ShowSiteOrShop(PointerFinder& find, std::string_view id) {
    if (!ShowOnFarm(find, SiteOf(id)))
        ShowInShop(id);
}

}  // namespace game::Finding
