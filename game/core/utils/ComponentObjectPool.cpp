/*
 * Moves components between a list of used items and a queue of free ones, switching their nodes
 * off and on. Both lists hold references that turn null when an item is destroyed, so such entries
 * are skipped or swept out. Delayed releases run as routines on the item's own node.
 */
#include "game/core/utils/ComponentObjectPool.h"

#include <boost/core/demangle.hpp>
#include <fmt/format.h>

namespace game {
namespace {

Routine ReleaseLater(Ref<ComponentPoolBase> pool, Ref<Component> item, float time) {
    co_await Seconds(time);
    // The pool may be gone after the wait.
    if (pool)
        pool->Release(item);
}

}  // namespace

void PoolHandler::AutoRelease(ComponentPoolBase& pool, float time, Component* item) {
    StartRoutine(this, ReleaseLater(&pool, item, time));
}

void ComponentPoolBase::Release(Component* item, float time) {
    if (time <= 0)
        TryReleaseInto(*this, item);
    else if (item && std::ranges::count(_used, item, &Ref<Component>::Get) > 0)
        item->GetNode()->GetOrAdd<PoolHandler>()->AutoRelease(*this, time, item);
}

bool ComponentPoolBase::TryReleaseInto(ComponentPoolBase& keeper, Component* item) {
    const auto used = std::ranges::find(_used, item, &Ref<Component>::Get);
    // A null item must be refused first, as it would match the entry of a destroyed one.
    if (!item || used == _used.end())
        return false;
    // The lists are settled before the node is deactivated, so another release of the item during
    // that step finds it no longer in use.
    _used.erase(used);
    keeper._free.emplace_back(item);
    item->GetNode()->SetActive(false);
    return true;
}

void ComponentPoolBase::ReleaseAll() {
    // InUse gives a copy, which is needed because Release erases from `_used`.
    for (Component* item : InUse())
        Release(item);
}

Component* ComponentPoolBase::TakeFree() {
    Component* item = nullptr;
    // The front is popped after each look, the found item included, so destroyed items leave the
    // queue on the way.
    for (; !item && !_free.empty(); _free.pop_front())
        item = _free.front();
    return item;
}

void ComponentPoolBase::HandOut(Component* item, bool activate) {
    if (!item)
        return;
    // Sweeps out destroyed items only when the list would otherwise grow.
    if (_used.size() == _used.capacity())
        std::erase_if(_used, std::logical_not());
    _used.emplace_back(item);
    if (activate)
        item->GetNode()->SetActive(true);
}

std::vector<Component*> ComponentPoolBase::InUse() const {
    std::vector<Component*> items(_used.begin(), _used.end());
    std::erase(items, nullptr);
    return items;
}

Node* ComponentPoolBase::CreateNode(std::string_view kind, std::initializer_list<std::type_index> types) {
    std::vector<std::string> names;
    for (const std::type_index type : types) {
        std::string name = boost::core::demangle(type.name());
        // Template arguments go first, since they may contain colons themselves:
        // "game::Box<game::Fruit>" becomes "game::Box", then "Box".
        name = name.substr(0, name.find('<'));
        names.push_back(name.substr(name.rfind(':') + 1));
    }
    return Node::Create(fmt::format("{}<{}>", kind, fmt::join(names, ", ")));
}

}  // namespace game
