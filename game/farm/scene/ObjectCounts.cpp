#include "game/farm/scene/ObjectCounts.h"

#include "game/configuration/Evolution.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/economy/LevelManager.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/models/ConstructionSpot.h"
#include "game/farm/models/EvolvableSceneObject.h"
#include "game/farm/scene/ScenesStateWrapper.h"

namespace game::ObjectCounts {
namespace {

using Type = cfg::SceneObjectType;

}  // namespace

int Count(const cfg::SceneObject& object) {
    return SceneManager::instance->Difference().Count(object);
}

int CountWithEvolve(const cfg::SceneObject& object, bool onlyChildren) {
    int count = onlyChildren ? 0 : Count(object);
    for (const cfg::SceneObject* stage : GetSuccessors(object)) {
        if (onlyChildren || stage != &object)
            count += Count(*stage);
    }
    return count;
}

int CountWithEvolve(std::string_view id, bool onlyChildren) {
    const cfg::SceneObject* object = SceneManager::GetDataByName(id);
    return object ? CountWithEvolve(*object, onlyChildren) : 0;
}

int GetProductionBuildingsCount() {
    return std::ranges::count_if(SceneManager::instance->SceneObjects(), [](const SceneObjectBase* object) {
        const cfg::SceneObject& data = object->Data();
        const bool isSite = data.Type == Type::ConstructionSpot && data.EvolutionObject;
        return BuildingsManager::IsProduction(isSite ? *data.EvolutionObject : data);
    });
}

int GetCompletedHousesCount() {
    return std::ranges::count(SceneManager::instance->SceneObjects(), Type::House,
                              [](const SceneObjectBase* object) { return object->Data().Type; });
}

std::optional<ObjectLevelData> LevelForCount(const cfg::SceneObject& object, int forLevel) {
    if (object.LevelRequirements.empty())
        return std::nullopt;
    std::optional<LevelLimit> current, next;
    for (const cfg::LevelLock& lock : object.LevelRequirements) {
        if (lock.Level <= forLevel && (!current || lock.Level >= current->Level))
            current = {lock.Count, lock.Level};
        if (lock.Level > forLevel && (!next || lock.Level < next->Level))
            next = {lock.Count, lock.Level};
    }
    return ObjectLevelData{current.value_or(LevelLimit{}), next ? *next : *current};
}

std::optional<ObjectLevelData> LevelForCount(const cfg::SceneObject& object) {
    return LevelForCount(object, LevelManager::instance->CurrentLevel());
}

bool DoesBuildObject(const cfg::SceneObject& builder, const cfg::SceneObject& object) {
    return std::ranges::count(GetSuccessors(builder), &object) > 0;
}

bool DoesBuildObjectType(const cfg::SceneObject& builder, Type type) {
    return std::ranges::count(GetSuccessors(builder), type, &cfg::SceneObject::Type) > 0;
}

bool HasReward(const cfg::SceneObject& data, const cfg::Item& reward) {
    return std::ranges::any_of(GetEndChildResult(data).BuildingReward,
                               [&](const cfg::ItemPile& pile) { return pile.Item == &reward; });
}

const cfg::SceneObject* IsConstructionSpotExist(Type type, const cfg::Item* reward, bool includeLocked) {
    for (const Type siteType : {Type::ConstructionSpot, Type::SocialConstruction}) {
        for (const SceneObjectBase* object : SceneManager::instance->SceneObjects()) {
            const cfg::SceneObject& site = object->Data();
            if (site.Type == siteType && (includeLocked || !object->IsOnLockedLand()) &&
                DoesBuildObjectType(site, type) && (!reward || HasReward(site, *reward)))
                return &site;
        }
    }
    return nullptr;
}

std::vector<SceneObjectBase*> GetObjectsWithConstructionsByType(Type type) {
    std::vector<SceneObjectBase*> standing, coming;
    for (SceneObjectBase* object : SceneManager::instance->SceneObjects()) {
        const cfg::SceneObject& data = object->Data();
        if (data.Type == type)
            standing.push_back(object);
        else if (data.EvolutionObject && data.EvolutionObject->Type == type)
            coming.push_back(object);
    }
    standing.insert(standing.end(), coming.begin(), coming.end());
    return standing;
}

std::vector<IBuilder*> GetAvailableConstructions() {
    std::vector<IBuilder*> available;
    for (SocialConstructionBase* site : SceneManager::instance->GetObjectsByType<SocialConstructionBase>()) {
        if (!site->IsOnLockedLand())
            available.push_back(site);
    }
    return available;
}

}  // namespace game::ObjectCounts
