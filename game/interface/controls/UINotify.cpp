/*
 * Turns a type and an amount into a badge: a background by type, then a number, a check mark for a
 * negative amount, or an exclamation mark. A badge that is already showing just changes its
 * content; otherwise it is activated and pops up.
 */
#include "game/interface/controls/UINotify.h"

#include <optional>

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UINotify)

namespace {

using enum NotifyType;

// Compares by position, as NumberFor does, so the order of the NotifyType values matters to both.
bool IsWhite(NotifyType type) {
    return type <= HUDWorkers || type == JournalAvailable || type == FairTickets;
}

// 150 tickets read 99, and the journal shows any amount from 0 up. For other types an amount above
// MaxShowAmount gives no number, which brings up the exclamation mark.
std::optional<int> NumberFor(NotifyType type, int amount) {
    constexpr int MostTickets = 99;
    if (amount < 0 || type >= Red)
        return std::nullopt;
    if (type == FairTickets)
        return std::min(amount, MostTickets);
    if (type == JournalAvailable || amount <= UINotify::MaxShowAmount)
        return amount;
    return std::nullopt;
}

}  // namespace

void UINotify::Created() {
    // A template's own elements come after those of the template that it uses, and so before the number.
    BlueNotify->SetAsFirstSibling();
}

void UINotify::Show(NotifyType type, int amount) {
    WhiteNotify->SetActive(IsWhite(type));
    BlueNotify->SetActive(type == HUDSaleRequests && amount >= 0);
    RedSmallNotify->SetActive(type == RedSmall);
    RedNotify->SetActive(!IsWhite(type) && type != RedSmall);

    const std::optional<int> number = NumberFor(type, amount);
    // Both texts are written whatever the type, as the backgrounds decide which is seen.
    for (Text* text : {RedNotifyText.Get(), WhiteNotifyText.Get()}) {
        SetShown(text, number.has_value());
        text->SetText(std::to_string(number.value_or(0)));
    }
    CheckIcon->SetActive(amount < 0);
    ExclamationIconWhite->SetActive(!number && amount >= 0);
    ExclamationIconRed->SetActive(!number);
    if (IsShowing())
        return;
    GetNode()->SetActive(true);
    // Hidden backgrounds grow too, so that a later Show of another type, which skips this, finds
    // them at full size.
    for (Node* background : GetNode()->Children()) {
        background->SetLocalScale(Vec3(0));
        TweenScale(this, background, 1, 0.3f).With(Ease::OutBack);
    }
}

}  // namespace game
