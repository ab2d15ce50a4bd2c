#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace engine {

/// Whether a search also looks at inactive nodes below the one it starts from.
enum class Search { Active, All };

/// What happens to a node's place when it gets another parent.
enum class Keep { LocalPlace, WorldPlace };

/// The component that keeps a node's place in step with its parent, as the rectangle of an interface element does. The
/// keeper hears at once what happens to the node.
class PlaceKeeper : public Component {
    friend class Node;
    /// Called when the node's local position, rotation or scale has changed.
    virtual void Moved() = 0;
    virtual void ParentChanged() = 0;
    /// Called when a child came, went, changed its turn, or was switched on or off.
    virtual void ChildrenChanged() = 0;
};

/// A thing in a scene: a name, a place, children and components. Its parent or its scene holds it.
class Node final : public Object {
public:
    /// A new, empty node: the last child of `parent`, or a root of the active scene.
    static Node* Create(std::string name, Node* parent = nullptr);
    /// A copy with all described fields; references within the copied tree point into the copy. What components have
    /// made in their `Created` is not copied: their copies make it again. Without a parent it stands beside this one.
    Node* Clone(Node* parent = nullptr) const;
    ~Node() override;

    /// Takes the node and all below it out of the scene at once. Hooks and destructors run at the end of the frame.
    void Destroy();
    void DestroyAfter(float seconds);
    void DestroyChildren();

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    const std::string& Tag() const { return _tag; }
    /// Rays and cameras choose by layer. Empty is the default layer.
    const std::string& Layer() const { return _layer; }
    void SetLayer(std::string layer) { _layer = std::move(layer); }
    /// The names from its root down to this node, with slashes between.
    std::string Path() const;

    /// Whether the node itself is switched on, whatever is above it.
    bool IsActive() const { return _active; }
    /// Whether the node and everything above it is switched on.
    bool IsActiveInTree() const { return _activeInTree && IsAlive(); }
    void SetActive(bool active);

    // The tree

    /// The node above this one; null for a root.
    Node* Parent() const { return _parent && !_parent->_isScene ? _parent : nullptr; }
    /// The nodes right below this one. The list changes when a child is destroyed or moved: copy it before a loop that
    /// does so.
    const std::vector<Node*>& Children() const { return _children; }
    /// Makes this node the last child of `parent`, or a root of the active scene. Throws if `parent` lies below this
    /// node.
    void SetParent(Node* parent, Keep keep = Keep::LocalPlace);
    /// Whether this node is `ancestor` or lies below it.
    bool IsWithin(const Node* ancestor) const;
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling() { SetSiblingIndex(INT32_MAX); }

    /// The direct child of that name, or the node at a path with slashes. Inactive nodes count.
    Node* Find(std::string_view path) const;
    /// The nearest node of that name at any depth below. Inactive nodes count.
    Node* FindDeep(std::string_view name) const;

    // Components. T may be a base class or an interface.

    const std::vector<Component*>& Components() const { return _components; }

    template <std::derived_from<Component> T, class... Args>
    T* Add(Args&&... args) {
        return static_cast<T*>(Add(std::make_unique<T>(std::forward<Args>(args)...)));
    }
    /// Adds a component by the name of its class. Throws a ContentError for an unknown name.
    Component* Add(std::string_view className);
    /// Adds a component. Its `Created` and, on an active node, its `Enabled` run at once: fill its fields before.
    Component* Add(std::unique_ptr<Component> component);

    template <class T>
    T* Get() const {
        for (Component* component : _components) {
            if (T* found = dynamic_cast<T*>(component))
                return found;
        }
        return nullptr;
    }
    template <class T>
    T* GetOrAdd() {
        T* found = Get<T>();
        return found ? found : Add<T>();
    }
    /// The T on this node or on the nearest one above that has one.
    template <class T>
    T* GetAbove() const {
        T* found = Get<T>();
        return found || !_parent ? found : _parent->GetAbove<T>();
    }
    /// The first T on this node or below it, depth first.
    template <class T>
    T* GetBelow(Search search = Search::Active) const {
        T* found = nullptr;
        Walk(search, [&](Node& node) { return !(found = node.Get<T>()); });
        return found;
    }
    template <class T>
    std::vector<T*> GetAllBelow(Search search = Search::Active) const {
        std::vector<T*> all;
        Walk(search, [&](Node& node) {
            for (Component* component : node._components) {
                if (T* found = dynamic_cast<T*>(component))
                    all.push_back(found);
            }
            return true;
        });
        return all;
    }

    /// Visits this node and all below, depth first, while `visit` returns true. `visit` leaves the tree as it is.
    template <class Visit>
    bool Walk(Search search, Visit&& visit) const {
        if (!visit(const_cast<Node&>(*this)))
            return false;
        for (const Node* child : _children) {
            if ((child->_active || search == Search::All) && !child->Walk(search, visit))
                return false;
        }
        return true;
    }

    // The place. "Local" is relative to the parent, everything else to the world.

    Vec3 LocalPosition() const { return _position; }
    Quat LocalRotation() const { return _rotation; }
    Vec3 LocalEuler() const { return ToEuler(_rotation); }
    Vec3 LocalScale() const { return _scale; }
    void SetLocalPosition(Vec3 position);
    void SetLocalRotation(Quat rotation);
    void SetLocalEuler(Vec3 degrees) { SetLocalRotation(FromEuler(degrees)); }
    /// A negative scale mirrors the node.
    void SetLocalScale(Vec3 scale);

    Vec3 Position() const { return Vec3(WorldMatrix()[3]); }
    /// The node's rotation in the world: the product of all rotations from the root. Mirroring is no part of it.
    Quat Rotation() const;
    Vec3 Euler() const { return ToEuler(Rotation()); }
    /// The node's scale in the world: the product of all scales from the root.
    Vec3 Scale() const;
    void SetPosition(Vec3 position);
    void SetRotation(Quat rotation);
    void SetEuler(Vec3 degrees) { SetRotation(FromEuler(degrees)); }

    Vec3 Right() const { return Rotation() * Axis::Right; }
    Vec3 Up() const { return Rotation() * Axis::Up; }
    Vec3 Forward() const { return Rotation() * Axis::Forward; }
    void LookAt(Vec3 target, Vec3 up = Axis::Up);

    const Mat4& WorldMatrix() const;
    Vec3 ToWorld(Vec3 localPoint) const { return Vec3(WorldMatrix() * Vec4(localPoint, 1)); }
    /// A point of the world in the node's own space; zero where the node is scaled to nothing.
    Vec3 ToLocal(Vec3 worldPoint) const;
    /// A number that changes whenever the world matrix may have changed.
    uint32_t PlaceVersion() const { return WorldMatrix(), _placeVersion; }
    PlaceKeeper* Keeper() const { return _keeper; }
    void SetKeeper(PlaceKeeper* keeper) { _keeper = keeper; }

private:
    friend class Component;
    friend class NodeBuilder;
    friend class Scene;

    explicit Node(std::string name) : _name(std::move(name)) {}

    void CollectParts(std::vector<Object*>& parts) override;
    void AttachTo(Node* parent);
    void Attach(Component* component);
    void MarkMoved();
    void HandleMoved();
    void HandleChildrenChanged();
    void InheritActivity();
    void FollowActivity();

    std::string _name, _tag, _layer;
    Node* _parent = nullptr;
    std::vector<Node*> _children;         // owned
    std::vector<Component*> _components;  // owned
    PlaceKeeper* _keeper = nullptr;

    Vec3 _position{0};
    Quat _rotation;
    Vec3 _scale{1};
    mutable Mat4 _world;
    mutable uint32_t _placeVersion = 0;
    mutable bool _moved = true;

    bool _active = true;
    bool _activeInTree = false;
    bool _isScene = false;    // the hidden node that holds the roots of a scene
    bool _generated = false;  // made by a component in its `Created`
};

}  // namespace engine
