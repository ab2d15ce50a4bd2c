#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include <spdlog/spdlog.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Element.h"
#include "engine/scene/Node.h"

namespace engine {

/// A tree of nodes as an XML file. An element is a node with a component of that class, an attribute is a field:
///
///     <Door name="Gate" position="2 0 1" _openSeconds="0.5" _bell="#Bell">
///       <Param name="wood" value="#8A4A1E"/>       "$wood" stands for this value, unless a Use gives another
///       <Add.BoxCollider size="1 2 0.2"/>          one more component on the parent's node
///       <Node name="_hinge"/>                      no component; fills the slot `_hinge` of the nearest one above
///       <Use template="bodies/bell" name="Bell" metal="#FFD34E">     another template, with attributes replaced
///         <Set node="Clapper" active="false"/>     replaces attributes of an element inside it
///       </Use>
///     </Door>
///
/// Every node has `name`, `tag`, `layer`, `active`, `position`, `rotation` and `scale`. Several elements of one name
/// fill a list of slots. "#name" is the nearest node of that name in the template; lists have commas between.
class Template {
public:
    static constexpr std::string_view Extensions[] = {".xml"};
    static Asset<Template> Decode(const ContentFile& file);

    explicit Template(std::shared_ptr<const Element> root) : _root(std::move(root)) {}

    /// The outermost element, with everything that it uses in place.
    const Element& Root() const { return *_root; }

    /// Makes the nodes, as the last child of `parent` or as a root of the active scene. A wrong field or a missing
    /// slot is logged with its place, and the rest is built.
    Node* Instantiate(Node* parent = nullptr) const;
    /// Like `Instantiate`, and gives the T on the root. Null, and a line in the log, if there is none: then no hook has
    /// run.
    template <class T>
    T* InstantiateAs(Node* parent) const {
        std::unique_ptr<Node> root = Build();
        if (root->Get<T>())
            return Launch(std::move(root), parent)->template Get<T>();
        spdlog::error(_root->Error("", "is not of the class that was asked for").what());
        return nullptr;
    }

    /// Everything that `Instantiate` would log, one line each. No hook runs.
    std::vector<std::string> Check() const;

    /// A component of the root with the values that the template gives it. It is in no scene, and no hook has run.
    template <class T>
    const T* Peek() const {
        if (!_prototype)
            _prototype = Build();
        return _prototype->Get<T>();
    }

private:
    friend class Scene;
    std::unique_ptr<Node> Build() const;
    static Node* Launch(std::unique_ptr<Node> root, Node* parent);

    std::shared_ptr<const Element> _root;
    mutable std::unique_ptr<Node> _prototype;
    mutable bool _wasReported = false;
};

/// Loads and instantiates a template; null (and a line in the log) if it is missing or no XML.
Node* Instantiate(std::string_view path, Node* parent = nullptr);

/// Loads and instantiates a template, and gives the T on its root; null, with nothing built, if there is none.
template <class T>
T* Instantiate(std::string_view path, Node* parent = nullptr) {
    const Asset<Template> content = Load<Template>(path);
    return content ? content->InstantiateAs<T>(parent) : nullptr;
}

}  // namespace engine
