#include "game/farm/scene/SceneObjectFactory.h"

#include <map>

namespace game {
namespace {

using ClassesByType = std::map<cfg::SceneObjectType, SceneObjectFactory::Classes>;

/// Filled before the program starts, in any order.
ClassesByType& KnownClasses() {
    static ClassesByType classes;
    return classes;
}

const SceneObjectFactory::Classes* FindClasses(cfg::SceneObjectType type) {
    const auto found = KnownClasses().find(type);
    return found != KnownClasses().end() ? &found->second : nullptr;
}

}  // namespace

bool SceneObjectFactory::Register(cfg::SceneObjectType type, Classes classes) {
    return KnownClasses().emplace(type, classes).second;
}

Own<SceneObjectBase> SceneObjectFactory::Create(cfg::SceneObjectType type) {
    const Classes* classes = FindClasses(type);
    return classes ? classes->MakeModel() : nullptr;
}

SceneObjectView* SceneObjectViewFactory::Create(cfg::SceneObjectType type, Node& instance) {
    const SceneObjectFactory::Classes* classes = FindClasses(type);
    return classes ? classes->ViewOn(instance) : nullptr;
}

}  // namespace game
