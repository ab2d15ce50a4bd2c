/*
 * Draws an item cell from the CellContent that it inherits. Show replaces all of that content and
 * SetState only the state; both end in Refresh, as creation does. Refresh sets the background,
 * lock and offer, then leaves the picture to ShowIcon and the figures to ShowNumbers.
 */
#include "game/interface/controls/UIItemCell.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/paint/Look.h"
#include "engine/ui/paint/Panel.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/ContentChecker.h"
#include "game/core/texts/GroupDigits.h"
#include "game/interface/controls/ColoredText.h"
#include "game/interface/controls/Sprites.h"

namespace game {
namespace {

// LookName uses the state's number as the index, so the order must be that of CellState, and a new
// state needs an entry at the same place.
constexpr std::string_view LooksOfStates[] = {"cell",        "cell-selected", "cell-free", "cell-free-on-board",
                                              "cell-locked", "cell-buy"};

const ContentRule cellsHaveTheirLooks([](ContentChecker& /*check*/) {
    for (const std::string_view look : LooksOfStates)
        Look::Named(look);
});

}  // namespace

COMPONENT(UIItemCell)

void UIItemCell::Show(CellContent content) {
    // The cast assigns only the content part, and leaves the component and its references alone.
    static_cast<CellContent&>(*this) = std::move(content);
    Refresh();
}

void UIItemCell::SetState(CellState state) {
    State = state;
    Refresh();
}

void UIItemCell::Refresh() {
    _back->SetLook(LookName());
    _lock->SetActive(State == CellState::Locked);
    _offer->SetActive(State == CellState::ForSale);
    if (State == CellState::ForSale) {
        _currency->SetPicture(Icon);
        // A missing price counts as 0, and then the word for free stands alone, without a
        // currency.
        SetShown(_currency, Count.value_or(0) > 0);
        if (Count.value_or(0) > 0)
            _price->SetText(GroupDigits(*Count));
        else
            _price->SetTerm("Button_free");
    }
    ShowIcon();
    ShowNumbers();
}

std::string_view UIItemCell::LookName() const {
    // A missing count is taken as 0. With 6 needed, 6 is enough and 5 isn't. A selected cell keeps
    // its selected look even with enough.
    const bool isEnough = State == CellState::Item && Needed && Count.value_or(0) >= *Needed;
    return isEnough ? "cell-enough" : LooksOfStates[static_cast<int>(State)];
}

void UIItemCell::ShowIcon() {
    constexpr float LockedAlpha = 0.55f;
    const Anchors whole{{0.1f, 0.1f}, {0.9f, 0.9f}}, aboveNumbers{{0.2f, 0.32f}, {0.8f, 0.92f}};
    const bool isLocked = State == CellState::Locked;
    SetShown(_picture, State == CellState::Item || State == CellState::Selected || isLocked);
    _picture->SetPicture(Icon);
    _picture->Greyscale = isLocked ? 1 : 0;
    _picture->SetAlpha(isLocked ? LockedAlpha : 1);
    // The picture makes room only where "4/6" may appear. A locked cell shows no figures, so its
    // picture takes the larger area even if Needed is set.
    _picture->Frame().SetAnchors(Needed && !isLocked ? aboveNumbers : whole);
}

void UIItemCell::ShowNumbers() {
    const bool holdsItem = State == CellState::Item || State == CellState::Selected;
    const int count = Count.value_or(0);
    // A count of 0 is shown as "0", while an unset one shows nothing. With Needed set, the pair
    // below takes over.
    SetShown(_number, holdsItem && Count && !Needed);
    SetShown(_need, holdsItem && Needed);
    _number->SetText(GroupDigits(count));
    if (Needed) {
        _need->SetColor(TextStyle::Named(count >= *Needed ? "number-enough" : "number-short")->Color);
        _need->SetText(true, GroupDigits(count), GroupDigits(*Needed), "/");
    }
}

}  // namespace game
