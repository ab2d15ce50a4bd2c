#include "game/interface/Views.h"

#include <stdexcept>

#include "engine/scene/ComponentClass.h"

namespace game::Views {

std::string_view ClassName(const std::type_info& type) {
    const ComponentClass* known = ComponentClass::Find(type);
    if (!known)
        throw std::logic_error(fmt::format("{} has no COMPONENT line", type.name()));
    return known->Name;
}

}  // namespace game::Views
