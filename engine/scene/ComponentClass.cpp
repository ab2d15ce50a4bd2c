/*
 * Keeps the descriptions of component classes and finds them by name or type. Register builds a
 * description and hands it to Add; the pointers given out lead into one shared registry and stay
 * valid, as nothing is taken out of it.
 */
#include "engine/scene/ComponentClass.h"

#include <algorithm>
#include <map>
#include <ranges>
#include <typeindex>
#include <unordered_map>

namespace engine {
namespace {

struct Registry {
    std::map<std::string_view, ComponentClass> ByName;
    // Points into ByName, which may grow freely, since a std::map doesn't move its entries.
    std::unordered_map<std::type_index, const ComponentClass*> ByType;
};

Registry& Classes() {
    // Made at the first call, because COMPONENT lines add to it while the statics of several
    // source files are set up, in no fixed order.
    static Registry registry;
    return registry;
}

}  // namespace

const Field* ComponentClass::FindField(std::string_view name) const {
    // The search goes from the back, so that a class's own field wins over an inherited one that is spelled alike.
    for (const Field& field : std::views::reverse(Fields)) {
        if (IsSameName(field.Name, name))
            return &field;
    }
    return nullptr;
}

const ComponentClass::Method* ComponentClass::FindMethod(std::string_view name) const {
    const auto found = std::ranges::find(Methods, name, &Method::Name);
    return found == Methods.end() ? nullptr : &*found;
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
    const auto found = Classes().ByName.find(name);
    return found == Classes().ByName.end() ? nullptr : &found->second;
}

// Only the exact type counts: a class without a registration of its own isn't found through its
// base.
const ComponentClass* ComponentClass::Find(const std::type_info& type) {
    const auto found = Classes().ByType.find(type);
    return found == Classes().ByType.end() ? nullptr : found->second;
}

std::vector<const ComponentClass*> ComponentClass::All() {
    std::vector<const ComponentClass*> all;
    for (const auto& [name, description] : Classes().ByName)
        all.push_back(&description);
    return all;
}

void ComponentClass::Add(const std::type_info& type, ComponentClass description) {
    const std::string_view name = description.Name;
    const auto [entry, isNew] = Classes().ByName.emplace(name, std::move(description));
    if (!isNew)
        throw std::logic_error(fmt::format("Two component classes are named {}", name));
    Classes().ByType.emplace(type, &entry->second);
}

}  // namespace engine
