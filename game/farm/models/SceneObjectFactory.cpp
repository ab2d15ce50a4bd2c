/*
 * Chooses the model class for a type from the documents and makes an empty instance. The caller
 * has to run Initialize on it before using its state or data, whose pointers are null until then.
 * A new type needs a case here, or its objects get no model.
 */
#include "game/farm/models/SceneObjectFactory.h"

#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/models/ConstructionSpot.h"
#include "game/farm/models/FarmBlocker.h"
#include "game/farm/models/FarmCommunal.h"
#include "game/farm/models/FarmHouse.h"
#include "game/farm/models/PlainObjects.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"

namespace game {

Own<SceneObjectBase> SceneObjectFactory::Create(cfg::SceneObjectType type) {
    using Type = cfg::SceneObjectType;
    switch (type) {
        case Type::Factory: return Make<FarmFactory>();
        case Type::Field: return Make<FarmField>();
        case Type::Pasture: return Make<FarmPasture>();
        case Type::Truck: return Make<TruckLogic>();
        case Type::Decor: return Make<Decor>();
        case Type::ConstructionSpot: return Make<ConstructionSpot>();
        case Type::Communal: return Make<FarmCommunal>();
        case Type::House: return Make<FarmHouse>();
        case Type::Preview: return Make<PreviewObjectBase>();
        case Type::OrderBoard: return Make<OrderBoard>();
        case Type::Barn: return Make<Barn>();
        case Type::SocialConstruction: return Make<SocialConstructionBase>();
        case Type::Trash: return Make<FarmBlocker>();
        case Type::Academy: return Make<FarmAcademy>();
        case Type::EventDirectorTruck: return Make<EventDirectorTruck>();
        // Default is named instead of using a catch-all label, so that a compiler can warn when a
        // new type has no case.
        case Type::Default: break;
    }
    // Reached for Default and for a number that is no listed type, so callers must expect null.
    return nullptr;
}

}  // namespace game
