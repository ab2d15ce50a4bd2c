/*
 * Fills a scroll list with numbered rows of game items. When GalleryEntries starts, it looks up
 * the items, makes an entry for each row and hands them to the UIScrollList on its own node. A
 * GalleryRow then receives an entry through SetContent and shows its icon, name and, where the row
 * has a text for it, its number.
 */
#include "engine/core/LinkTo.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/core/texts/FormatText.h"
#include "game/interface/controls/lists/UIScrollList.h"

namespace game {
namespace {

struct GalleryEntry : IScrollListItemData {
    GalleryEntry(int number, const cfg::Item& item) : Number(number), Item(item) {}

    int Number;
    // Refers to the configuration's own item, so an entry must not outlive the game data.
    const cfg::Item& Item;
};

class GalleryRow : public ScrollListItem {
    void SetContent(IScrollListItemData* data) override {
        ScrollListItem::SetContent(data);
        // The cast is unchecked: a list with these rows must be given GalleryEntry data and
        // nothing else.
        const auto& entry = static_cast<const GalleryEntry&>(*data);
        _picture->SetPicture(GetIconPath(entry.Item));
        _itemName->SetTerm(entry.Item.Name);
        if (_number)
            _number->SetParameters(TextParameters(entry.Number));
    }

    Ref<Image> _picture;
    Ref<Text> _itemName;
    OptionalRef<Text> _number;

    BOOST_DESCRIBE_CLASS(GalleryRow, (ScrollListItem), (), (), (_picture, _itemName, _number))
};
COMPONENT(GalleryRow)

/// Fills the list on its node with the given items, over and over.
class GalleryEntries : public Component {
    void Started() override {
        for (int index = 0; index < _count && !_items.empty(); ++index) {
            // The remainder starts the items over: with nine items, index 9 shows Wheat again, as
            // number 10. The check for an empty list in the loop's condition keeps this from
            // dividing by zero.
            const cfg::Item& item = DB::instance->GameData.GetItem(_items[index % _items.size()]);
            _entries.push_back(Make<GalleryEntry>(index + 1, item));
        }
        GetNode()->Get<UIScrollList>()->SetContent(_entries);
    }

    int _count = 0;
    std::vector<LinkTo<cfg::Item>> _items{"Wheat", "Egg",    "Bread",  "Carrot", "Milk",
                                          "Corn",  "Butter", "Cheese", "Cake"};
    std::vector<Own<GalleryEntry>> _entries;

    BOOST_DESCRIBE_CLASS(GalleryEntries, (Component), (), (), (_count, _items))
};
COMPONENT(GalleryEntries)

}  // namespace
}  // namespace game
