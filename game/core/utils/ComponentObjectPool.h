#pragma once

#include <deque>
#include <functional>
#include <map>
#include <typeindex>
#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

/// What all pools of components share, whatever they hold.
class ComponentPoolBase : public Object {
public:
    /// Takes an item back and deactivates its node: at once, or after `time` seconds unless the node is deactivated
    /// before then. An item that is not in use is left alone.
    void Release(Component* item, float time = 0);
    void ReleaseAll();
    /// Takes an item back at once and hands it to another pool, where it is free. False for an item that is not in use
    /// here.
    bool TryReleaseInto(ComponentPoolBase& keeper, Component* item);

    /// Creates an empty node for an item, with a name like "PO<Bubble>".
    static Node* CreateNode(std::string_view kind, std::initializer_list<std::type_index> types);

protected:
    /// The item that was released longest ago. Null if none is free.
    Component* TakeFree();
    void HandOut(Component* item, bool activate);
    std::vector<Component*> InUse() const;

private:
    std::deque<Ref<Component>> _free;
    std::vector<Ref<Component>> _used;
};

/// Stands on an item's node and waits for the item's delayed release, which therefore ends when that node is
/// deactivated.
class PoolHandler : public Component {
public:
    void AutoRelease(ComponentPoolBase& pool, float time, Component* item);
};

/// Reuses components that come and go often, with their nodes. It destroys none, and forgets those that others destroy.
template <std::derived_from<Component> T, class... Parameters>
class ComponentObjectPool : public ComponentPoolBase {
public:
    using Constructor = std::function<T*(Parameters...)>;

    /// A pool whose new items are a T on an empty node.
    ComponentObjectPool()
        : _constructor([](Parameters...) { return CreateNode("PO", {typeid(T)})->template Add<T>(); }) {}
    explicit ComponentObjectPool(Constructor constructor) : _constructor(std::move(constructor)) {}

    /// A free item, or a new one made from the parameters. Null if the constructor gives none.
    T* Get(bool activate, Parameters... parameters) {
        Component* free = TakeFree();
        T* item = free ? static_cast<T*>(free) : _constructor(std::forward<Parameters>(parameters)...);
        HandOut(item, activate);
        return item;
    }

    /// The items in use, in the order in which they were handed out.
    std::vector<T*> GetAllActive() const {
        std::vector<T*> items;
        for (Component* item : InUse())
            items.push_back(static_cast<T*>(item));
        return items;
    }

private:
    Constructor _constructor;
};

/// One pool for each key: an item that was released under one key is never handed out under another.
template <class Key, std::derived_from<Component> T, class... Parameters>
class ComplexComponentObjectPool {
    using Pool = ComponentObjectPool<T, Parameters...>;

public:
    /// Pools whose new items are a T on an empty node.
    ComplexComponentObjectPool()
        : _constructor([](Parameters...) {
              return Pool::CreateNode("CPO", {typeid(T), typeid(Key)})->template Add<T>();
          }) {}
    explicit ComplexComponentObjectPool(typename Pool::Constructor constructor)
        : _constructor(std::move(constructor)) {}

    T* Get(const Key& key, bool activate, Parameters... parameters) {
        return PoolOf(key).Get(activate, std::forward<Parameters>(parameters)...);
    }
    /// Takes an item back. From then on it belongs to `key`, whichever key it was got with.
    void Release(T* item, const Key& key) {
        Pool& keeper = PoolOf(key);
        for (auto& [usedKey, pool] : _pools) {
            if (pool.TryReleaseInto(keeper, item))
                return;
        }
    }
    void ReleaseAll() {
        for (auto& [key, pool] : _pools)
            pool.ReleaseAll();
    }

private:
    Pool& PoolOf(const Key& key) { return _pools.try_emplace(key, _constructor).first->second; }

    std::map<Key, Pool> _pools;
    typename Pool::Constructor _constructor;
};

}  // namespace game
