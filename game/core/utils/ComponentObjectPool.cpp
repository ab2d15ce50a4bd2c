#include "game/core/utils/ComponentObjectPool.h"

#include <boost/core/demangle.hpp>
#include <fmt/format.h>

namespace game {
namespace {

Routine ReleaseLater(Ref<ComponentPoolBase> pool, Component* item, float time) {
    co_await Seconds(time);
    if (pool)
        pool->Release(item);
}

}  // namespace

void ComponentPoolBase::Release(Component* item, float time) {
    const auto used = std::ranges::find(_used, item, &Ref<Component>::Get);
    if (!item || used == _used.end())
        return;
    if (time > 0) {
        StartRoutine(item, ReleaseLater(this, item, time));
        return;
    }
    _used.erase(used);
    _free.emplace_back(item);
    item->GetNode()->SetActive(false);
}

void ComponentPoolBase::ReleaseAll() {
    for (Component* item : InUse())
        Release(item);
}

Component* ComponentPoolBase::TakeFree() {
    Component* item = nullptr;
    for (; !item && !_free.empty(); _free.pop_front())
        item = _free.front();
    return item;
}

void ComponentPoolBase::HandOut(Component* item, bool activate) {
    if (!item)
        return;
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

Node* ComponentPoolBase::CreateNodeFor(const std::type_info& type) {
    const std::string name = boost::core::demangle(type.name());
    return Node::Create(fmt::format("PO<{}>", name.substr(name.rfind(':') + 1)));
}

}  // namespace game
