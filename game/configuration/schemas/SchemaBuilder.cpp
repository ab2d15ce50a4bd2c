/*
 * Holds the parts of the schema builder that do not depend on the document type: the holders for
 * single and embedded values, and the step that turns sampled fields into members. Kept out of the
 * header, they are compiled once.
 */
#include "game/configuration/schemas/SchemaBuilder.h"

namespace cfg {

// A field with one value starts with that value, whatever derives from it or wraps it.
const Holder holders::OfOne{
    .IsList = false,
    .Count = [](const void*) -> size_t { return 1; },
    .At = [](const void* field, size_t) { return field; },
    .Add = [](void* field, const Member&) { return field; },
    .Clear = [](void*) {},
};

// `Add` replaces an earlier document instead of adding a second, so the count stays 0 or 1.
const Holder holders::OfEmbedded{
    .IsList = false,
    .Count = [](const void* field) -> size_t { return static_cast<const AnyEmbedded*>(field)->Value != nullptr; },
    .At = [](const void* field, size_t) -> const void* { return static_cast<const AnyEmbedded*>(field)->Value.get(); },
    .Add = [](void* field, const Member& member) -> void* {
        // The field shares ownership, which keeps the returned pointer valid after this local is
        // gone.
        const std::shared_ptr<Data> document = SchemaOf(member.Target).Create();
        static_cast<AnyEmbedded*>(field)->Value = document;
        return document.get();
    },
    .Clear = [](void* field) { static_cast<AnyEmbedded*>(field)->Value.reset(); },
};

std::vector<Member> MembersOf(const Data& sample, std::initializer_list<SampleField> fields,
                              bool (*isRequired)(std::string_view name)) {
    std::vector<Member> members;
    for (const SampleField& field : fields) {
        Member& member = members.emplace_back(*field.Shape);
        member.Name = member.Key = field.Name;
        member.IsRequired = isRequired(field.Name);
        // Measured from the `Data` part, so adding it to the `Data` address of another document of
        // the type finds the same field: a sample at 1000 with a field at 1040 gives 40.
        member.Offset = static_cast<const char*>(field.Address) - reinterpret_cast<const char*>(&sample);
        if (!member.Holder)
            member.Holder = &holders::OfOne;
    }
    return members;
}

}  // namespace cfg
