/*
 * Keeps the tree of nodes, with their places and their activity. A change of place only marks the
 * node and those below it as moved; WorldMatrix rebuilds on demand, asking the parent first.
 * Activity is written down the tree at once by InheritActivity, after which FollowActivity lets
 * the components run their hooks. A node's keeper, if there is one, hears of changes to its place,
 * parent and children.
 */
#include "engine/scene/Node.h"

#include <algorithm>
#include <deque>
#include <tuple>

#include "engine/core/Errors.h"
#include "engine/core/Strings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/NodeBuilder.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"

namespace engine {

Node* Node::Create(std::string name, Node* parent) {
    return NodeBuilder::Launch(std::unique_ptr<Node>(new Node(std::move(name))), parent);
}

Node* Node::Clone(Node* parent) const {
    return NodeBuilder::Launch(NodeBuilder::Copy(*this), parent ? parent : _parent);
}

Node::~Node() {
    // The lists are emptied before anything is deleted, so that a destructor that looks at them
    // finds no entry that is already gone.
    for (Component* component : std::exchange(_components, {}))
        delete component;
    for (Node* child : std::exchange(_children, {}))
        delete child;
}

void Node::Destroy() {
    if (!IsAlive())
        return;
    // Without a parent the local place is that in the world, where last hooks leave their puffs of dust.
    std::tie(_position, _rotation, _scale) = std::tuple(Position(), Rotation(), Scale());
    AttachTo(nullptr);
    Release(this);
}

void Node::DestroyAfter(float seconds) {
    DelayedCall(this, seconds, [this] { Destroy(); });
}

void Node::DestroyChildren() {
    for (Node* child : std::vector(_children))
        child->Destroy();
}

std::string Node::Path() const {
    return Parent() ? Parent()->Path() + "/" + _name : _name;
}

void Node::SetActive(bool active) {
    if (std::exchange(_active, active) == active)
        return;
    if (_parent)
        _parent->HandleChildrenChanged();
    FollowActivity();
}

void Node::SetParent(Node* parent, Keep keep) {
    if (!IsAlive())
        return;
    if (!parent)
        parent = Scene::Active().Top();
    if (parent->IsWithin(this))
        throw std::logic_error(fmt::format("'{}' cannot be put below itself", Path()));
    if (!parent->IsAlive())
        return Destroy();

    // Read before AttachTo, after which they would be worked out from the new parent.
    const Vec3 position = Position(), scale = Scale();
    const Quat rotation = Rotation();
    AttachTo(parent);
    if (keep == Keep::WorldPlace) {
        SetPosition(position);
        SetRotation(rotation);
        // A world scale of 6 below a parent of scale 2 becomes a local 3. With a zero on some axis
        // of the parent this would divide by zero, so the local scale stays as it is.
        if (const Vec3 above = parent->Scale(); above.x * above.y * above.z != 0)
            SetLocalScale(scale / above);
    }
    FollowActivity();
}

bool Node::IsWithin(const Node* ancestor) const {
    return this == ancestor || (_parent && _parent->IsWithin(ancestor));
}

int Node::SiblingIndex() const {
    return _parent ? static_cast<int>(std::ranges::find(_parent->_children, this) - _parent->_children.begin()) : 0;
}

void Node::SetSiblingIndex(int index) {
    if (!_parent)
        return;
    std::vector<Node*>& siblings = _parent->_children;
    std::erase(siblings, this);
    // The index counts without the node itself: moving A in A B C D to 2 gives B C A D, where A
    // does stand at 2. An index that is too large means the last place.
    siblings.insert(siblings.begin() + std::clamp<ptrdiff_t>(index, 0, std::ssize(siblings)), this);
    _parent->HandleChildrenChanged();
}

Node* Node::Find(std::string_view path) const {
    const std::string_view name = path.substr(0, path.find('/'));
    for (Node* child : _children) {
        if (child->_name != name)
            continue;
        // If a child has the right name but lacks the rest of the path, the search goes on to its
        // next namesake: with two children "Arm", "Arm/Hand" is found below either.
        if (Node* found = name == path ? child : child->Find(path.substr(name.size() + 1)))
            return found;
    }
    return nullptr;
}

Node* Node::FindDeep(std::string_view name) const {
    for (std::deque<const Node*> waiting{this}; !waiting.empty(); waiting.pop_front()) {
        for (Node* child : waiting.front()->_children) {
            if (child->_name == name)
                return child;
            waiting.push_back(child);
        }
    }
    return nullptr;
}

Component* Node::Add(std::string_view className) {
    const ComponentClass* type = ComponentClass::Find(className);
    if (!type)
        throw ContentError("There is no component class '{}' to add to '{}'", className, Path());
    return Add(type->Make());
}

Component* Node::Add(std::unique_ptr<Component> component) {
    Component* added = component.release();
    Attach(added);
    // True if this call comes from within some component's Created; the hook of the added one has
    // not begun yet.
    added->_generated = Component::IsAnyBeingCreated();
    added->Create();
    added->FollowSwitches();
    return added;
}

void Node::SetLocalPosition(Vec3 position) {
    if (std::exchange(_position, position) != position)
        HandleMoved();
}

void Node::SetLocalRotation(Quat rotation) {
    if (std::exchange(_rotation, rotation) != rotation)
        HandleMoved();
}

void Node::SetLocalScale(Vec3 scale) {
    if (std::exchange(_scale, scale) != scale)
        HandleMoved();
}

Quat Node::Rotation() const {
    return _parent ? _parent->Rotation() * _rotation : _rotation;
}

Vec3 Node::Scale() const {
    return _parent ? _parent->Scale() * _scale : _scale;
}

void Node::SetPosition(Vec3 position) {
    SetLocalPosition(Parent() ? _parent->ToLocal(position) : position);
}

void Node::SetRotation(Quat rotation) {
    SetLocalRotation(Parent() ? glm::inverse(_parent->Rotation()) * rotation : rotation);
}

void Node::LookAt(Vec3 target, Vec3 up) {
    if (target != Position())
        SetRotation(LookRotation(target - Position(), up));
}

const Mat4& Node::WorldMatrix() const {
    // Above a node with a fresh matrix all matrices are fresh, since a rebuild goes through the
    // parent. This lets MarkMoved stop at a node that is marked already. Several moves between two
    // reads cost one rebuild and raise the version once.
    if (std::exchange(_moved, false)) {
        const glm::mat3 axes = glm::mat3_cast(_rotation);
        const Mat4 local(Vec4(axes[0] * _scale.x, 0), Vec4(axes[1] * _scale.y, 0), Vec4(axes[2] * _scale.z, 0),
                         Vec4(_position, 1));
        _world = _parent ? _parent->WorldMatrix() * local : local;
        ++_placeVersion;
    }
    return _world;
}

Vec3 Node::ToLocal(Vec3 worldPoint) const {
    const glm::mat3 axes(WorldMatrix());
    // The determinant is the product of the scales: 1e-7 on all three axes gives 1e-21, which
    // counts as nothing. For an unturned node at x = 10 with scale 2, a world x of 14 becomes (14
    // - 10) / 2 = 2.
    return std::abs(glm::determinant(axes)) < 1e-20f ? Vec3(0) : glm::inverse(axes) * (worldPoint - Position());
}

void Node::CollectParts(std::vector<Object*>& parts) {
    for (Component* component : _components) {
        parts.push_back(component);
        component->CollectParts(parts);
    }
    for (Node* child : _children) {
        parts.push_back(child);
        child->CollectParts(parts);
    }
}

void Node::AttachTo(Node* parent) {
    if (_parent) {
        std::erase(_parent->_children, this);
        _parent->HandleChildrenChanged();
    }
    _parent = parent;
    MarkMoved();
    if (!_parent)
        return;
    _parent->_children.push_back(this);
    _parent->HandleChildrenChanged();
    // Told last, when the parent and its list of children agree. A node that is merely taken out
    // gets no call.
    if (_keeper)
        _keeper->ParentChanged();
}

void Node::Attach(Component* component) {
    component->_node = this;
    _components.push_back(component);
}

void Node::MarkMoved() {
    // Below a moved node everything is marked already.
    if (std::exchange(_moved, true))
        return;
    for (Node* child : _children)
        child->MarkMoved();
}

void Node::HandleMoved() {
    MarkMoved();
    if (_keeper)
        _keeper->Moved();
}

void Node::HandleChildrenChanged() {
    if (_keeper)
        _keeper->ChildrenChanged();
}

void Node::InheritActivity() {
    // Without a parent a node is inactive, whatever its own switch says. If the result is
    // unchanged, nothing below can change either, and the walk ends.
    const bool active = _active && _parent && _parent->IsActiveInTree();
    if (std::exchange(_activeInTree, active) == active)
        return;
    for (Node* child : _children)
        child->InheritActivity();
}

void Node::FollowActivity() {
    const bool wasActive = _activeInTree;
    InheritActivity();
    // All flags are true to the tree before the first hook runs, and hooks may change the tree.
    if (wasActive != _activeInTree) {
        // The search skips what lies below a child that is switched off, as nothing changes there,
        // but it does visit this node even if it was just switched off. The list is complete
        // before the first hook runs, and FollowSwitches reads the state afresh for each
        // component.
        for (Component* component : GetAllBelow<Component>(Search::Active))
            component->FollowSwitches();
    }
}

}  // namespace engine
