/*
 * Turns elements, or an existing tree, into new nodes with components, and puts finished trees
 * into a scene. Building goes from the root down: a node gets its components and plain fields
 * before its children are made, while "#name" references wait in a list until the whole tree
 * stands. Required fields are checked last, when both ways of filling a slot are over. Copying
 * takes two passes as well, objects first and fields second, joined by a map from old to new.
 * Launching attaches the trees, then runs the hooks over one flat list.
 */
#include "engine/scene/NodeBuilder.h"

#include <algorithm>
#include <ranges>

#include "engine/scene/Scene.h"

namespace engine {
namespace {

constexpr std::string_view AddPrefix = "Add.";

// The first implied class with such a field, in the order of `All`, or null. The list is filtered
// once, so a class that `All` gains after the first call is not found.
const ComponentClass* ImpliedClassWith(std::string_view field) {
    static const std::vector<const ComponentClass*> implied = [] {
        std::vector<const ComponentClass*> all = ComponentClass::All();
        std::erase_if(all, [](const ComponentClass* type) { return !type->IsImplied; });
        return all;
    }();
    const auto found =
        std::ranges::find_if(implied, [&](const ComponentClass* type) { return type->FindField(field); });
    return found == implied.end() ? nullptr : *found;
}

Component* ComponentOfClass(const Node& node, const ComponentClass* type) {
    const auto found = std::ranges::find(node.Components(), type, &Component::Class);
    return found == node.Components().end() ? nullptr : *found;
}

// Tries the node itself, then what is below it, then the same one parent up, until the root has
// been tried. A match in the node's own branch thus wins over one beside it.
Node* NearestNamed(Node* from, std::string_view name) {
    for (; from; from = from->Parent()) {
        if (Node* found = from->Name() == name ? from : from->FindDeep(name))
            return found;
    }
    return nullptr;
}

}  // namespace

// Turns a ContentError into a problem, so that one bad attribute does not stop the rest. Other
// exceptions pass through, and what the step did before it threw stays done.
template <class Step>
void NodeBuilder::Attempt(Step step) {
    try {
        step();
    } catch (const ContentError& error) {
        // A problem is told once, however often the faulty template is used in this one.
        if (std::ranges::count(_problems, error.what()) == 0)
            _problems.emplace_back(error.what());
    }
}

std::unique_ptr<Node> NodeBuilder::Build(const SharedElement& root, std::vector<std::string>& problems) {
    NodeBuilder builder(problems);
    std::unique_ptr<Node> node = builder.BuildNode(root, nullptr);
    // Links point into the elements without owning them; `root` keeps those alive until this loop
    // is through.
    for (const Link& link : builder._links)
        builder.Attempt([&] { Resolve(link); });
    // Earlier, a required slot that a "#name" fills would still count as empty.
    for (Component* component : node->GetAllBelow<Component>(Search::All))
        builder.CheckRequired(*component);
    return node;
}

std::unique_ptr<Node> NodeBuilder::BuildNode(const SharedElement& element, Node* parent) {
    std::unique_ptr<Node> node(new Node(element->Tag));
    // FillSlotAbove climbs by this pointer while the node is not yet among its parent's children:
    // it is added there only when its own branch is complete.
    node->_parent = parent;

    std::vector<const SharedElement*> childNodes;
    BuildComponent(*node, element->Tag, element);
    for (const SharedElement& child : element->Children) {
        const auto owns = [&](const Component* component) { return component->IsOwnElement(child->Tag); };
        if (child->Tag.starts_with(AddPrefix))
            BuildComponent(*node, std::string_view(child->Tag).substr(AddPrefix.size()), child);
        else if (std::ranges::none_of(node->_components, owns))
            childNodes.push_back(&child);
    }
    // Without a name attribute the node is called after its tag, and that fills no slot.
    if (element->Find("name"))
        Attempt([&] { FillSlotAbove(*node, *element); });
    // Children wait until all components of this node exist, since a child may fill a slot of an
    // `Add.` component that stands after it in the file.
    for (const SharedElement* child : childNodes)
        node->_children.push_back(BuildNode(*child, node.get()).release());
    return node;
}

void NodeBuilder::BuildComponent(Node& node, std::string_view className, const SharedElement& element) {
    const ComponentClass* type = ComponentClass::Find(className);
    // "Node" is a valid tag without a component. For an unknown class the node is still made and
    // its own attributes are set, but the others are skipped, as each would only repeat the
    // problem.
    const bool isKnown = type || className == "Node";
    if (!isKnown)
        _problems.emplace_back(element->Error("", "there is no such class, or it lacks its COMPONENT line").what());

    // An attribute may already have brought this implied component to the node; an `Add.` of its
    // class then sets more fields on that one instead of making a second.
    Component* component = type && type->IsImplied ? ComponentOfClass(node, type) : nullptr;
    if (type && !component) {
        node.Attach(component = type->Make().release());
        component->_source = element;
    }
    for (const Element::Attribute& attribute : element->Attributes) {
        Attempt([&] {
            // Names such as `position` go to the node before the component is asked, even on an
            // `Add.` element: there they change the node around it.
            if (!TrySetOnNode(node, *element, attribute) && isKnown)
                SetField(node, component, element, attribute);
        });
    }
    if (!component)
        return;
    Attempt([&] { component->ReadOwnElements(*element); });
    for (const SharedElement& child : element->Children) {
        // BuildNode looks only at the children of a node's element, so a child left over here
        // would vanish without a word.
        if (element->Tag.starts_with(AddPrefix) && !component->IsOwnElement(child->Tag))
            _problems.emplace_back(child->Error("", "an added component holds no nodes").what());
    }
}

bool NodeBuilder::TrySetOnNode(Node& node, const Element& element, const Element::Attribute& attribute) {
    const auto set = [&](std::string_view name, auto& value) {
        if (attribute.Name == name)
            element.ParseAttribute(attribute, value);
        return attribute.Name == name;
    };
    if (Vec3 degrees; set("rotation", degrees)) {
        node._rotation = FromEuler(degrees);
        return true;
    }
    return set("name", node._name) || set("tag", node._tag) || set("layer", node._layer) ||
           set("active", node._active) || set("position", node._position) || set("scale", node._scale);
}

void NodeBuilder::SetField(Node& node, Component* component, const SharedElement& element,
                           const Element::Attribute& attribute) {
    const Field* field = component ? component->Class()->FindField(attribute.Name) : nullptr;
    if (!field) {
        const ComponentClass* implied = ImpliedClassWith(attribute.Name);
        if (!implied)
            throw element->Error(attribute.Name, "there is no such field");
        field = implied->FindField(attribute.Name);
        // Two attributes of one implied class end up in the same component: the first makes it,
        // the second finds it here.
        component = ComponentOfClass(node, implied);
        if (!component) {
            node.Attach(component = implied->Make().release());
            component->_source = element;
        }
    }
    // The target may stand further down and not exist yet. The link keeps the address of the
    // attribute, so callers must pass the element's own entry, not a copy.
    if (field->IsSlot())
        return _links.push_back({component, field, element.get(), &attribute});
    try {
        field->Parse(attribute.Value, field->Address(*component));
    } catch (const ContentError& error) {
        throw element->Error(attribute.Name, error.what());
    }
}

void NodeBuilder::FillSlotAbove(Node& node, const Element& element) {
    for (const Node* above = node._parent; above; above = above->_parent) {
        for (Component* holder : above->_components) {
            const std::vector<Field>& fields = holder->Class()->Fields;
            const auto slot = std::ranges::find(fields, node._name, &Field::Name);
            // A plain field of that name does not end the search, but a slot does: if it refuses
            // the node, that is an error, and no holder further up is tried.
            if (slot == fields.end() || !slot->IsSlot())
                continue;
            if (!slot->Fill(slot->Address(*holder), node))
                throw element.Error(node._name,
                                    fmt::format("is not what this slot of {} takes", holder->Class()->Name));
            return;
        }
    }
}

void NodeBuilder::Resolve(const Link& link) {
    for (const std::string_view name : Split(link.Names->Value, ",")) {
        // With "#Bell,#Gate" each name is searched for from the holder's node and put into the
        // slot in turn. If Gate is missing, Bell stays in.
        Node* target = name.starts_with('#') ? NearestNamed(link.Holder->_node, name.substr(1)) : nullptr;
        if (!target)
            throw link.Source->Error(link.Names->Name, fmt::format("'{}' is no #name of a node here", name));
        if (!link.Slot->Fill(link.Slot->Address(*link.Holder), *target))
            throw link.Source->Error(link.Names->Name, fmt::format("'{}' is not what this slot takes", name));
    }
}

void NodeBuilder::CheckRequired(Component& component) {
    for (const Field& field : component.Class()->Fields) {
        if (!field.IsRequired)
            continue;
        // A slot may have been filled by a child node, so its content counts. A plain field cannot
        // show whether its value was given or is the default, so the attribute itself must be
        // there.
        if (field.IsSlot() ? field.Targets(field.Address(component)).empty() : !component._source->Find(field.Name))
            _problems.emplace_back(component._source->Error(field.Name, "is required").what());
    }
}

std::unique_ptr<Node> NodeBuilder::Copy(const Node& original) {
    Copies copies;
    // All copies must exist before any field is copied, because a slot can refer to a node that
    // comes later in the tree.
    std::unique_ptr<Node> copy = CopyNodes(original, copies);
    for (Component* component : original.GetAllBelow<Component>(Search::All)) {
        if (const auto found = copies.find(component); found != copies.end())
            CopyFields(*component, static_cast<Component&>(*found->second), original, copies);
    }
    return copy;
}

std::unique_ptr<Node> NodeBuilder::CopyNodes(const Node& original, Copies& copies) {
    std::unique_ptr<Node> copy(new Node(original._name));
    copies[&original] = copy.get();
    copy->_tag = original._tag;
    copy->_layer = original._layer;
    copy->_active = original._active;
    copy->_position = original._position;
    copy->_rotation = original._rotation;
    copy->_scale = original._scale;

    for (const Component* component : original._components) {
        const ComponentClass* type = component->Class();
        // An implied component holds what others have set, so it is copied whoever added it.
        if (type && (!component->_generated || type->IsImplied)) {
            copy->Attach(type->Make().release());
            copies[component] = copy->_components.back();
        }
    }
    for (const Node* child : original._children) {
        // A child launched while a component was being created stays out, with all below it:
        // launching the copy runs `Create` again, which could make it a second time.
        if (!child->_generated)
            CopyNodes(*child, copies).release()->AttachTo(copy.get());
    }
    return copy;
}

void NodeBuilder::CopyFields(Component& original, Component& copy, const Node& root, const Copies& copies) {
    for (const Field& field : original.Class()->Fields) {
        if (!field.IsSlot()) {
            field.Copy(field.Address(original), field.Address(copy));
            continue;
        }
        for (Object* target : field.Targets(field.Address(original))) {
            const auto* component = dynamic_cast<Component*>(target);
            const Node* place = component ? component->_node : dynamic_cast<Node*>(target);
            // A target inside the tree is replaced by its copy, and one outside is shared with the
            // original. So a copied door refers to its own hinge but to the same bell across the
            // room. A target inside that was not copied is left out.
            if (const auto copied = copies.find(target); copied != copies.end())
                field.Fill(field.Address(copy), *copied->second);
            else if (!place || !place->IsWithin(&root))
                field.Fill(field.Address(copy), *target);
        }
    }
    copy._source = original._source;
    try {
        // What a component reads from its own elements need not be in a field, so it is read once
        // more. Components that came from no element have no source.
        if (copy._source)
            copy.ReadOwnElements(*copy._source);
    } catch (const ContentError&) {
        // The original has met the same fault, and its template has told of it.
    }
}

Node* NodeBuilder::Launch(std::unique_ptr<Node> root, Node* parent) {
    Node* launched = root.release();
    LaunchAll({launched}, parent ? parent : Scene::Active().Top());
    return launched;
}

void NodeBuilder::LaunchChildren(std::unique_ptr<Node> holder, Node* parent) {
    // The list is copied because attaching a child elsewhere changes the list it comes from. The
    // holder dies when this returns, and no hook of its own components runs.
    LaunchAll(std::vector(holder->_children), parent);
}

void NodeBuilder::LaunchAll(const std::vector<Node*>& roots, Node* parent) {
    std::vector<Component*> components;
    for (Node* root : roots) {
        root->_generated = Component::IsAnyBeingCreated();
        root->AttachTo(parent);
        root->InheritActivity();
        CollectLeavesFirst(*root, components);
        if (!parent->IsAlive())
            root->Destroy();
    }
    // These loops start only when all trees are attached, so a hook can find nodes of its sibling
    // trees. The second waits for the first, so whatever gets enabled meets only components that
    // have been through `Create`.
    for (Component* component : components)
        component->Create();
    for (Component* component : components)
        component->FollowSwitches();
}

// For a Door with an added BoxCollider and a child that has a Bell, the order is Bell,
// BoxCollider, Door.
void NodeBuilder::CollectLeavesFirst(const Node& node, std::vector<Component*>& components) {
    for (const Node* child : node._children)
        CollectLeavesFirst(*child, components);
    // The element's own class comes last: it is the one that uses the components added beside it.
    std::ranges::copy(std::views::reverse(node._components), std::back_inserter(components));
}

}  // namespace engine
