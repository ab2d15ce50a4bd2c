#pragma once

#include <deque>
#include <functional>
#include <map>
#include <typeinfo>
#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

/// What all pools share, whatever they hold.
class ComponentPoolBase : public Object {
public:
    /// Takes an item back and deactivates its node: at once, or after `time` seconds unless the node is deactivated
    /// before then. What is not in use is left alone.
    void Release(Component* item, float time = 0);
    void ReleaseAll();

protected:
    /// The item that was released longest ago; none if none is free.
    Component* TakeFree();
    void HandOut(Component* item, bool activate);
    std::vector<Component*> InUse() const;
    static Node* CreateNodeFor(const std::type_info& type);

private:
    std::deque<Ref<Component>> _free;
    std::vector<Ref<Component>> _used;
};

/// Reuses components that come and go often, with their nodes. It destroys none, and forgets those that others destroy.
template <std::derived_from<Component> T, class... Parameters>
class ComponentObjectPool : public ComponentPoolBase {
public:
    using Constructor = std::function<T*(Parameters...)>;

    /// New items are a T on an empty node.
    ComponentObjectPool() : _constructor([](Parameters...) { return CreateNodeFor(typeid(T))->template Add<T>(); }) {}
    explicit ComponentObjectPool(Constructor constructor) : _constructor(std::move(constructor)) {}

    /// A free item, or a new one made from the parameters; none if the constructor gives none.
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
    ComplexComponentObjectPool() = default;
    explicit ComplexComponentObjectPool(typename Pool::Constructor constructor)
        : _constructor(std::move(constructor)) {}

    T* Get(const Key& key, bool activate, Parameters... parameters) {
        return PoolOf(key).Get(activate, std::forward<Parameters>(parameters)...);
    }
    /// `key` is the one that the item was got with.
    void Release(T* item, const Key& key) { PoolOf(key).Release(item); }
    void ReleaseAll() {
        for (auto& [key, pool] : _pools)
            pool.ReleaseAll();
    }

private:
    Pool& PoolOf(const Key& key) {
        return (_constructor ? _pools.try_emplace(key, _constructor) : _pools.try_emplace(key)).first->second;
    }

    std::map<Key, Pool> _pools;
    typename Pool::Constructor _constructor;
};

}  // namespace game
