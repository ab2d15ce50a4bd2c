#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/scene/ComponentClass.h"

namespace engine {

/// Makes trees of nodes in two steps: first all nodes and fields, outside any scene; then the launch, which runs the
/// hooks. Only `Node`, `Template` and `Scene` need it.
class NodeBuilder {
public:
    /// Makes the nodes that an element describes. What is wrong with them is added to `problems`, and the rest is
    /// built.
    static std::unique_ptr<Node> Build(const std::shared_ptr<const Element>& root, std::vector<std::string>& problems);
    static std::unique_ptr<Node> Copy(const Node& original);

    /// Puts the tree below `parent` (null: into the active scene), then runs all `Created` and all `Enabled`.
    static Node* Launch(std::unique_ptr<Node> root, Node* parent);
    /// Launches all children of `holder` together, as if they were one tree.
    static void LaunchChildren(std::unique_ptr<Node> holder, Node* parent);

private:
    using SharedElement = std::shared_ptr<const Element>;
    using Copies = std::map<const Object*, Object*>;

    /// A slot that an attribute fills, once all nodes exist.
    struct Link {
        Component* Holder;
        const Field* Slot;
        const Element* Source;
        const Element::Attribute* Names;
    };

    explicit NodeBuilder(std::vector<std::string>& problems) : _problems(problems) {}

    std::unique_ptr<Node> BuildNode(const SharedElement& element, Node* parent);
    void BuildComponent(Node& node, std::string_view className, const SharedElement& element);
    static bool TrySetOnNode(Node& node, const Element& element, const Element::Attribute& attribute);
    void SetField(Node& node, Component* component, const SharedElement& element, const Element::Attribute& attribute);
    void FillSlotAbove(Node& node, const Element& element);
    static void Resolve(const Link& link);
    void CheckRequired(Component& component);
    template <class Step>
    void Attempt(Step step);

    static std::unique_ptr<Node> CopyNodes(const Node& original, Copies& copies);
    static void CopyFields(Component& original, Component& copy, const Node& root, const Copies& copies);

    static void LaunchAll(const std::vector<Node*>& roots, Node* parent);
    static void CollectLeavesFirst(const Node& node, std::vector<Component*>& components);

    std::vector<std::string>& _problems;
    std::vector<Link> _links;
};

}  // namespace engine
