#include "engine/core/Object.h"

#include <stdexcept>

#include "engine/core/Errors.h"
#include "engine/core/Released.h"

namespace engine {
namespace {

std::vector<Object*>& Released() {
    // The list is never destroyed: an `Own` in static storage may let go after this file's statics have ended.
    static auto* released = new std::vector<Object*>;
    return *released;
}

}  // namespace

Object::Object() {
    _lifetime._stage = std::make_shared<Lifetime::Stage>(Lifetime::Stage::Alive);
}

Object::~Object() {
    *_lifetime._stage = Lifetime::Stage::Gone;
}

std::vector<Object*> Object::WithParts() {
    std::vector<Object*> all{this};
    CollectParts(all);
    return all;
}

void Object::Release(Object* object) {
    if (!object)
        return;
    for (Object* part : object->WithParts())
        *part->_lifetime._stage = Lifetime::Stage::Gone;
    Released().push_back(object);
}

void Object::DestroyReleased() {
    // Hooks and destructors release further objects, which go in this frame too.
    while (!Released().empty()) {
        const std::vector<Object*> released = std::exchange(Released(), {});
        OnDestroyingReleased().Raise();
        for (Object* object : released) {
            const std::vector<Object*> parts = object->WithParts();
            for (Object* part : parts)
                *part->_lifetime._stage = Lifetime::Stage::Leaving;
            for (Object* part : parts)
                Guarded("Destroying an object", [part] { part->Leave(); });
            for (Object* part : parts)
                *part->_lifetime._stage = Lifetime::Stage::Gone;
            delete object;
        }
    }
}

Event<>& OnDestroyingReleased() {
    static Event<> event;
    return event;
}

void ThrowEmptyRef() {
    throw std::logic_error("an empty reference was used: its object is missing or gone");
}

}  // namespace engine
