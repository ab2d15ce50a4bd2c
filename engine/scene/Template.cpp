/*
 * Reads an XML file into one self-contained tree of elements, from which nodes are then built as
 * often as needed. Expanding is recursive: an element gets its parameter values, then its children
 * are expanded, and if it is a Use, the expanded root of the named file takes its place. One
 * Expander serves one decoding and holds the files read, the chain of open files and the counts
 * that limit size and depth. An error here ends the decoding, while problems found in building
 * nodes are only gathered.
 */
#include "engine/scene/Template.h"

#include <algorithm>
#include <filesystem>
#include <map>

#include "engine/scene/NodeBuilder.h"

namespace engine {
namespace {

using SharedElement = std::shared_ptr<const Element>;

// A few small files that use each other can stand for more than memory or the stack holds.
constexpr int MostElements = 200'000;
constexpr int DeepestNesting = 300;

// A replaced attribute moves to the end of the list. `attribute` must not belong to `element`
// itself, as the erasing would shift or destroy it.
void SetAttribute(Element& element, const Element::Attribute& attribute) {
    std::erase_if(element.Attributes, [&](const auto& other) { return IsSameName(other.Name, attribute.Name); });
    element.Attributes.push_back(attribute);
}

const std::string& RequiredAttribute(const Element& element, std::string_view name) {
    const std::string* value = element.Find(name);
    if (!value)
        throw element.Error(name, "is required");
    return *value;
}

/// Applies a `Set` to the first element below `element` that it names. Elements are shared, so the way there is copied.
bool TrySet(Element& element, const Element& set, std::string_view name) {
    // The search goes depth first and leaves out `element` itself: the root of a used template
    // gets its attributes from the Use.
    for (SharedElement& child : element.Children) {
        auto changed = std::make_shared<Element>(*child);
        if (const std::string* childName = child->Find("name"); childName && *childName == name) {
            for (const Element::Attribute& attribute : set.Attributes) {
                if (attribute.Name != "node")
                    SetAttribute(*changed, attribute);
            }
            std::ranges::copy(set.Children, std::back_inserter(changed->Children));
        } else if (!TrySet(*changed, set, name)) {
            // Nothing below matched, so the copy is dropped and the shared child stays in place.
            continue;
        }
        child = std::move(changed);
        return true;
    }
    return false;
}

/// Puts used templates and parameters in place.
class Expander {
public:
    SharedElement Expand(const ContentFile& file, std::vector<Element::Attribute> given) {
        // Each file is read once per Expander, however often it is used.
        SharedElement& root = _read[file.Path];
        if (!root)
            root = Element::Read(file);

        Parameters parameters;
        for (const SharedElement& child : root->Children) {
            if (child->Tag == "Param")
                parameters[RequiredAttribute(*child, "name")] = RequiredAttribute(*child, "value");
        }
        // Given attributes that match a Param become its value, the others go to the root. With a
        // Param `metal`, metal="#FFD34E" replaces its default and leaves the list, while
        // name="Bell" stays and is set below.
        std::erase_if(given, [&](const Element::Attribute& attribute) {
            const auto parameter = parameters.find(attribute.Name);
            if (parameter != parameters.end())
                parameter->second = attribute.Value;
            return parameter != parameters.end();
        });

        // The attributes are set before expanding: where the root is itself a Use, they may be parameters of what that
        // uses.
        Element changed = *root;
        // The root of "bodies/bell.xml" is called "bell" unless it has a name. This comes before
        // the given attributes, so a name from the Use wins.
        if (!changed.Find("name"))
            SetAttribute(changed, {"name", std::filesystem::path(file.Path).stem()});
        for (const Element::Attribute& attribute : given)
            SetAttribute(changed, attribute);

        _open.push_back(file.Path);
        SharedElement expanded = Expand(changed, parameters);
        _open.pop_back();
        return expanded;
    }

private:
    using Parameters = std::map<std::string, std::string, std::less<>>;

    SharedElement Expand(const Element& element, const Parameters& parameters) {
        // This count never goes down, so it limits the total over all used files. The depth falls
        // again on the way back.
        if (++_elementCount > MostElements)
            throw ContentError("{}: too many elements, with all that it uses", _open.front());
        if (++_depth > DeepestNesting)
            throw element.Error("", "is nested too deeply");

        auto expanded =
            std::make_shared<Element>(Element{element.Tag, element.Attributes, {}, element.File, element.Line});
        for (Element::Attribute& attribute : expanded->Attributes) {
            // "$4.99" is a text, "$roof" a parameter.
            const std::string_view value = attribute.Value;
            // The cast matters because isalpha is undefined for negative values, which a char
            // beyond ASCII can have.
            if (value.size() < 2 || value[0] != '$' || !std::isalpha(static_cast<unsigned char>(value[1])))
                continue;
            const auto parameter = parameters.find(value.substr(1));
            if (parameter == parameters.end())
                throw element.Error(attribute.Name, fmt::format("there is no parameter '{}'", value));
            attribute.Value = parameter->second;
        }
        for (const SharedElement& child : element.Children) {
            if (child->Tag != "Param")
                expanded->Children.push_back(Expand(*child, parameters));
        }
        // By now the attributes hold values of the using file, so the used one never sees its
        // parameter names. The depth drops only afterwards, so nesting adds up across files.
        SharedElement whole = element.Tag == "Use" ? Use(*expanded) : expanded;
        --_depth;
        return whole;
    }

    SharedElement Use(const Element& use) {
        const std::string& path = RequiredAttribute(use, "template");
        const std::optional<ContentFile> file = Files::Find(path, Template::Extensions);
        if (!file)
            throw use.Error("template", fmt::format("nothing provides '{}'", path));
        // If a uses b and b uses a, the chain is a, b when a turns up again. Using one template
        // twice side by side is fine, as its path has left the chain by then.
        if (std::ranges::count(_open, file->Path) > 0)
            throw use.Error("template", fmt::format("'{}' uses itself", path));

        std::vector<Element::Attribute> given = use.Attributes;
        std::erase_if(given, [](const auto& attribute) { return attribute.Name == "template"; });
        auto used = std::make_shared<Element>(*Expand(*file, std::move(given)));
        // Children are taken in order, so a Set also reaches nodes that this Use added before it.
        for (const SharedElement& child : use.Children) {
            if (child->Tag != "Set")
                used->Children.push_back(child);
            else if (const std::string& name = RequiredAttribute(*child, "node"); !TrySet(*used, *child, name))
                throw child->Error("node", fmt::format("'{}' has no element named '{}'", path, name));
        }
        return used;
    }

    std::map<std::string, SharedElement> _read;
    std::vector<std::string> _open;
    int _elementCount = 0;
    int _depth = 0;
};

}  // namespace

Asset<Template> Template::Decode(const ContentFile& file) {
    return std::make_shared<Template>(Expander().Expand(file, {}));
}

Node* Template::Instantiate(Node* parent) const {
    return Launch(Build(), parent);
}

Node* Template::Launch(std::unique_ptr<Node> root, Node* parent) {
    return NodeBuilder::Launch(std::move(root), parent);
}

std::vector<std::string> Template::Check() const {
    std::vector<std::string> problems;
    // The nodes are dropped at once. `_wasReported` stays as it is, so a check does not keep a
    // later `Build` from logging.
    NodeBuilder::Build(_root, problems);
    return problems;
}

std::unique_ptr<Node> Template::Build() const {
    std::vector<std::string> problems;
    std::unique_ptr<Node> root = NodeBuilder::Build(_root, problems);
    // Each build finds the problems anew, but only the first one logs them.
    if (!std::exchange(_wasReported, true)) {
        for (const std::string& problem : problems)
            spdlog::error(problem);
    }
    return root;
}

Node* Instantiate(std::string_view path, Node* parent) {
    const Asset<Template> content = Load<Template>(path);
    return content ? content->Instantiate(parent) : nullptr;
}

}  // namespace engine
