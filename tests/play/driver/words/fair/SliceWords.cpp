#include "engine/scene/Scene.h"
#include "game/fair/slice/SliceGame.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

const Words sliceWords([](Script& script, Player& /*player*/) {
    script.Register("way_to", [](std::string type) {
        const auto* slicing = FindAnywhere<game::slice::SliceGame>();
        if (!slicing)
            throw std::runtime_error("no knife is to be seen");
        const game::slice::Table& table = slicing->Run().GetTable();
        for (const game::slice::TableItem& item : table.Items()) {
            if (NameOf(item.Shape.ElementType) == type && item.End() - item.Shape.Margin > table.Length())
                return item.Start + item.Shape.Margin - table.Length();
        }
        return 100.0f;
    });
});

}  // namespace
}  // namespace play
