/*
 * Offers the running sunlight, or else a usual one, and works out the direction to its sun and the
 * fall of shadows.
 */
#include "engine/draw/Sunlight.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"

namespace engine {

COMPONENT(Sunlight)

const Sunlight& Sunlight::Current() {
    static const Sunlight usual;
    const Sunlight* latest = Roster<Sunlight>::Latest();
    return latest ? *latest : usual;
}

Vec3 Sunlight::ToSun() const {
    // The height is at least a tenth of the distance, so a shadow falls at most 10 units for each
    // unit of height. The small extra turns a zero `From` into straight up.
    return glm::normalize(Vec3(From.x, std::max(From.y, 0.1f * glm::length(From) + 1e-4f), From.z));
}

Vec2 Sunlight::ShadowFall() const {
    const Vec3 toSun = ToSun();
    return -Vec2(toSun.x, toSun.z) / toSun.y;
}

void Sunlight::Enabled() {
    Roster<Sunlight>::Join(this);
}

void Sunlight::Disabled() {
    Roster<Sunlight>::Leave(this);
}

}  // namespace engine
