#pragma once

#include <optional>
#include <string>

#include "engine/core/LinkTo.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Image;
class Panel;
class Text;
}  // namespace engine

namespace game {

class ColoredText;

BOOST_DEFINE_ENUM_CLASS(CellState, Item, Selected, Free, FreeOnBoard, Locked, ForSale);

struct CellContent {
    CellState State = CellState::Item;
    /// The picture of the item. In a cell that is for sale, that of the currency.
    LinkTo<Texture> Icon;
    /// How many there are. In a cell that is for sale, the price.
    std::optional<int> Count;
    /// If set, the cell reads "4/6", in green if the count is enough and in red if not.
    std::optional<int> Needed;
};
BOOST_DESCRIBE_STRUCT(CellContent, (), (State, Icon, Count, Needed))

/// The square that holds an item. It only shows; a button or a drop target goes around or onto it.
///
///     <Use template="UI/Controls/ItemCell" size="136" icon="Goods/eggs" count="4" needed="6"/>
///     _cell->Show({.State = CellState::Locked, .Icon = GetIconPath(item)});
class UIItemCell : public Component, public CellContent {
public:
    void Show(CellContent content);
    void SetState(CellState state);

private:
    void Created() override { Refresh(); }
    void Refresh();
    std::string_view LookName() const;
    void ShowIcon();
    void ShowNumbers();

    Ref<Panel> _back;
    Ref<Image> _picture, _currency;
    Ref<Text> _number, _price;
    Ref<ColoredText> _need;
    Ref<Node> _lock, _offer;

    BOOST_DESCRIBE_CLASS(UIItemCell, (Component, CellContent), (), (),
                         (_back, _picture, _currency, _number, _price, _need, _lock, _offer))
};

}  // namespace game
