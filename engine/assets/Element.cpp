#include "engine/assets/Element.h"

#include <algorithm>

#include <pugixml.hpp>

namespace engine {
namespace {

constexpr int DeepestNesting = 100;

class Reader {
public:
    explicit Reader(const ContentFile& file) : _path(file.Path), _text(file.Read()) {}

    std::shared_ptr<const Element> ReadRoot() {
        pugi::xml_document document;
        if (const pugi::xml_parse_result result = document.load_buffer(_text.data(), _text.size()); !result)
            throw ContentError("{}:{}: {}", _path, LineAt(result.offset), result.description());
        const auto root = Convert(document.document_element(), 0);
        if (const pugi::xml_node second = document.document_element().next_sibling())
            throw ContentError("{}:{}: a file has one outermost element", _path, LineAt(second.offset_debug()));
        return root;
    }

private:
    /// Offsets are asked for in rising order.
    int LineAt(ptrdiff_t offset) {
        offset = std::clamp(offset, _counted, std::ssize(_text));
        _line += static_cast<int>(std::count(_text.begin() + _counted, _text.begin() + offset, '\n'));
        _counted = offset;
        return _line;
    }

    std::shared_ptr<const Element> Convert(pugi::xml_node node, int depth) {
        auto element = std::make_shared<Element>(Element{node.name(), {}, {}, _path, LineAt(node.offset_debug())});
        if (depth > DeepestNesting)
            throw element->Error("", "is nested too deeply");
        for (const pugi::xml_attribute attribute : node.attributes())
            element->Attributes.push_back({attribute.name(), attribute.value()});
        for (const pugi::xml_node child : node.children()) {
            if (child.type() != pugi::node_element)
                throw element->Error("", "holds loose text; values belong into attributes");
            element->Children.push_back(Convert(child, depth + 1));
        }
        return element;
    }

    std::string _path;
    std::string _text;
    ptrdiff_t _counted = 0;
    int _line = 1;
};

}  // namespace

std::shared_ptr<const Element> Element::Read(const ContentFile& file) {
    return Reader(file).ReadRoot();
}

const std::string* Element::Find(std::string_view name) const {
    const auto found = std::ranges::find_if(Attributes, [&](const Attribute& a) { return IsSameName(a.Name, name); });
    return found == Attributes.end() ? nullptr : &found->Value;
}

ContentError Element::Error(std::string_view field, std::string_view what) const {
    return ContentError("{}:{}: <{}>{}{}: {}", File, Line, Tag, field.empty() ? "" : " ", field, what);
}

}  // namespace engine
