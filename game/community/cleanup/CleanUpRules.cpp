// Every kind of thing of the clean-up event can be shown.

#include "engine/scene/Template.h"
#include "game/community/cleanup/CleanObjectVisual.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/documents/Leaderboards.h"

namespace game {
namespace {

const ContentRule cleanUpKindsHaveLooks([](ContentChecker& check) {
    const Asset<Template> file = Load<Template>(CleanObjectVisual::TemplatePath);
    if (file && !file->Check().empty())
        return;  // reported with all other templates
    for (const cfg::CleanEventObjectType& kind : check.Documents().GetCleanEventObjectTypes()) {
        const CleanObjectVisual* visual = file ? file->Peek<CleanObjectVisual>() : nullptr;
        check.Expect(visual && visual->HasLooks(kind.Id), {kind, "Id"},
                     fmt::format("'{}' has no sad and saved look for it", CleanObjectVisual::TemplatePath));
    }
});

}  // namespace
}  // namespace game
