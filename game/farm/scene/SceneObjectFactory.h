#pragma once

#include "engine/scene/Node.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/views/SceneObjectView.h"

/// Names the model and the view of all objects of a type. Stands in the view's .cpp:
///     SCENE_OBJECT(Beehive, FarmBeehive, BeehiveView)
#define SCENE_OBJECT(Type, Model, View)               \
    [[maybe_unused]] static const bool Type##IsMade = \
        ::game::SceneObjectFactory::Register<Model, View>(cfg::SceneObjectType::Type);

namespace game {

namespace SceneObjectFactory {

/// A model of the class that belongs to the type, not yet initialised. None for `Default`.
Own<SceneObjectBase> Create(cfg::SceneObjectType type);

struct Classes {
    Own<SceneObjectBase> (*MakeModel)();
    SceneObjectView* (*ViewOn)(Node& instance);
};
bool Register(cfg::SceneObjectType type, Classes classes);

template <class Model, class View>
bool Register(cfg::SceneObjectType type) {
    return Register(type, {[]() -> Own<SceneObjectBase> { return Make<Model>(); },
                           [](Node& instance) -> SceneObjectView* { return instance.GetOrAdd<View>(); }});
}

}  // namespace SceneObjectFactory

namespace SceneObjectViewFactory {

/// The view for a type of object: the one that the template has brought along, or a new one on its root. None for
/// `Default`. It is not yet initialised.
SceneObjectView* Create(cfg::SceneObjectType type, Node& instance);

}  // namespace SceneObjectViewFactory
}  // namespace game
