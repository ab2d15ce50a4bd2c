#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Files.h"
#include "engine/core/Parse.h"

namespace engine {

/// One element of an XML content file: of a template, a clip, a sound. It knows its place in the file, for messages.
struct Element {
    struct Attribute {
        std::string Name;
        std::string Value;
    };

    std::string Tag;
    std::vector<Attribute> Attributes;
    std::vector<std::shared_ptr<const Element>> Children;
    std::string File;
    int Line = 0;

    /// Reads a file and gives its root element. Throws a ContentError with file and line.
    static std::shared_ptr<const Element> Read(const ContentFile& file);

    /// The text of the attribute of this name; null if there is none.
    const std::string* Find(std::string_view name) const;

    /// An error that names this element's place, like "bodies/barn.xml:12: <Box> size: <what>". `field` may be empty.
    ContentError Error(std::string_view field, std::string_view what) const;

    /// Reads one attribute into `value`; an error names its place.
    template <class T>
    void ParseAttribute(const Attribute& attribute, T& value) const {
        try {
            Parse(attribute.Value, value);
        } catch (const ContentError& error) {
            throw Error(attribute.Name, error.what());
        }
    }

    /// A described record whose members have the values of the attributes. Throws for an attribute that is no member,
    /// and for a required member without an attribute.
    template <Described T>
    T As(T record = {}) const {
        for (const Attribute& attribute : Attributes) {
            bool isKnown = false;
            ForEachMember<T>([&](auto member) {
                if (IsSameName(attribute.Name, member.name) && !std::exchange(isKnown, true))
                    ParseAttribute(attribute, record.*member.pointer);
            });
            if (!isKnown)
                throw Error(attribute.Name, "there is no such field");
        }
        ForEachMember<T>([&](auto member) {
            if (IsRequired<T>(member.name) && !Find(member.name))
                throw Error(member.name, "is required");
        });
        return record;
    }
};

}  // namespace engine
