// Every class of window, context menu and popup has a template.

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "game/configuration/ContentChecker.h"
#include "game/interface/Views.h"
#include "game/interface/overlays/UIPopupBase.h"
#include "game/interface/overlays/queue/OverlayCache.h"

namespace game {
namespace {

/// A template that is broken is reported by another rule.
bool MayMake(const std::string& path, std::string_view className) {
    const std::optional<ContentFile> file = Files::Find(path, Template::Extensions);
    try {
        return file && Template::Decode(*file)->Root().Tag == className;
    } catch (const ContentError&) {
        return true;
    }
}

const ContentRule overlaysHaveTemplates([](ContentChecker& check) {
    for (const ComponentClass* type : ComponentClass::All()) {
        const std::unique_ptr<Component> sample = type->Make();
        const auto* overlay = dynamic_cast<const UIOverlayBase*>(sample.get());
        if (!overlay)
            continue;
        const std::string folder = Views::GetUIPath(FolderOf(*overlay));
        const std::string path = fmt::format("{}/{}.xml", folder, type->Name);

        // A popup may be asked for by any name.
        const bool isPopup = dynamic_cast<const UIPopupBase*>(overlay);
        const std::vector<std::string> paths = isPopup ? Files::List(folder, ".xml") : std::vector{path};
        check.Expect(std::ranges::any_of(paths, [&](const std::string& each) { return MayMake(each, type->Name); }),
                     path, fmt::format("the overlay {} has no template", type->Name));
    }
});

}  // namespace
}  // namespace game
