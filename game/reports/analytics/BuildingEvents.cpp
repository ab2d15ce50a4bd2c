// Buildings, land, and the town's rating.

#include "game/configuration/DB.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/farm/SceneManager.h"
#include "game/farm/land/Expansion.h"
#include "game/farm/scene/ObjectCounts.h"
#include "game/farm/scene/ScenesStateWrapper.h"
#include "game/farm/shop/ShopManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/jobs/FarmBlocker.h"
#include "game/reports/analytics/Reporting.h"

namespace game::Reports {
namespace {

using namespace EventsData;

/// A site is named after what it becomes.
BuildingBase Shown(const cfg::SceneObject& object) {
    const cfg::SceneObject& shown = object.EvolutionObject ? *object.EvolutionObject : object;
    return {TextOf(shown.Type), shown.Id};
}

int BuildingCount(const cfg::SceneObject& object) {
    return ObjectCounts::Count(object) + (object.EvolutionObject ? ObjectCounts::Count(*object.EvolutionObject) : 0);
}

int ShopCost(const cfg::SceneObject& object) {
    for (const cfg::ShopItem& item : DB::instance->GameData.GetShopItems()) {
        if (item.SceneObject.Id == object.Id) {
            const cfg::ItemPile* price = ShopManager::GetCurrentPrice(item);
            return price ? price->Count : 0;
        }
    }
    return 0;
}

void SendBuildingStart(const cfg::SceneObject& object, int stage) {
    BuildingStart start{Shown(object), BuildingCount(object)};
    start.Cost = ShopCost(object);
    start.StageOfConstruction = stage;
    Send(start);
}

/// Who clears what, and how much is left on the player's land.
Report AboutClearing(const FarmBlocker& blocker, const FarmCharacter& hero) {
    struct Kind {
        const char *Word, *Parameter;
        int Count = 0;
    };
    Kind kinds[] = {{"Tree", "PropsWood"}, {"Box", "PropsGift"}, {"Stone", "PropsStone"}, {"Bush", "PropsBush"}};
    for (const FarmBlocker* each : SceneManager::instance->GetObjectsByType<FarmBlocker>()) {
        Kind* kind = std::ranges::find_if(
            kinds, [each](const Kind& named) { return each->Data().Id.find(named.Word) != std::string::npos; });
        if (kind != std::end(kinds) && !each->IsOnLockedLand())
            ++kind->Count;
    }

    Report report;
    report.Add({{"HeroName", hero.HeroData->Id}, {"PropsName", blocker.Data().Id}});
    for (const Kind& kind : kinds)
        report.Add({{kind.Parameter, kind.Count}});
    return report.Add({{"HeroLevel", hero.HeroLevel()}});
}

Value LocationOf(const FarmBlocker& blocker) {
    const std::optional<std::string> plot = blocker.GetParentExpansionId();
    return plot ? Value(*plot) : Value();
}

}  // namespace

void BuildingEvents(EventAggregator& hub, const Object* group) {
    hub.OnBuyBuildingPreview.Add(group, [](const cfg::SceneObject* object) {
        Send(BuildingPlacementStart{Shown(*object), GetSequenceNumber("BuildingPlacementStart"),
                                    BuildingCount(*object)});
    });
    hub.OnSceneObjectBuy.Add(group, [](const cfg::SceneObject* object) {
        Send(BuildingPlacementResult{Shown(*object), GetSequenceNumber("BuildingPlacementResult"),
                                     BuildingCount(*object), "Completed"});
        SendBuildingStart(*object, 1);
    });
    hub.OnStartConstruction.Add(group, [](SceneObjectBase* object) { SendBuildingStart(object->Data(), 2); });
    hub.OnBuildingCancel.Add(group, [](SceneObjectView* view) {
        Send(BuildingPlacementResult{Shown(view->Model().Data()), 0, BuildingCount(view->Model().Data()), "Canceled"});
    });
    hub.OnObjectFinishBuilding.Add(group, [](SceneObjectBase* object, bool fromSpeedup) {
        Send(BuildingFinish{Shown(object->Data()), BuildingCount(object->Data()), FinishType(fromSpeedup)});
    });
    hub.OnObjectSelectSkin.Add(group, [](SceneObjectView* view, const cfg::BuildingSkin* skin) {
        Send(BuildingSkinSelected{Shown(view->Model().Data()), skin->Id});
    });
}

void LocationEvents(EventAggregator& hub, const Object* group) {
    hub.OnExpansionUnlocked.Add(group, [](Expansion* plot) {
        Send("LocationOpen",
             {{"LocationId", plot->Id()},
              {"LocationNumber", SizeOf(SceneManager::instance->Difference().GetExpansions(
                                     SceneManager::instance->CurrentScene(), ExpansionStatus::Unlocked))}});
    });
    hub.OnBlockerClearStart.Add(group, [](FarmBlocker* blocker, FarmCharacter* hero) {
        AboutClearing(*blocker, *hero)
            .AddPiles(ItemPileState::Create(blocker->Data().BlockerData->Reward))
            .Add({{"LocationId", LocationOf(*blocker)}})
            .Send("LocationClearStart");
    });
    hub.OnBlockerClearFinish.Add(
        group, [](FarmBlocker* blocker, FarmCharacter* hero, bool fromSpeedUp, int timeRemain) {
            const std::chrono::duration<double> whole = blocker->Data().BlockerData->TimeToClear;
            AboutClearing(*blocker, *hero)
                .Add({{"TimeSpent", Rounded(whole.count() - timeRemain)},
                      {"FinishType", FinishType(fromSpeedUp)},
                      {"LocationId", LocationOf(*blocker)}})
                .Send("LocationCleared");
        });
}

void RatingEvents(EventAggregator& hub, const Object* group) {
    hub.OnFinishEvolve.Add(group, [](SceneObjectBase* object) {
        const cfg::SceneObject& data = object->Data();
        if (data.BuildingReward.empty())
            return;
        Send("RatingGain",
             {{"BuildingType", TextOf(data.Type)},
              {"BuildingName", data.Id},
              {"BuildingCount", ObjectCounts::CountWithEvolve(data, false)},
              {"Rating", SumIn(ItemPileState::Create(data.BuildingReward), DB::CurrencySettings().CityRatingItem.Id)}});
    });
    hub.OnNotEnoughCityRating.Add(group, [](std::string type, std::string target, int needed) {
        Send("NotEnoughRating", {{"SourceType", type}, {"SourceName", target}, {"RatingNeed", needed}});
    });
}

}  // namespace game::Reports
