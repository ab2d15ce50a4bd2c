#pragma once

#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace cfg {
struct Billing;
struct FreeBankOptions;
struct Item;
}  // namespace cfg

// The bank's cards. Their templates are in "UI/Bank".

namespace game {

struct ItemPileState;

/// A column of the bank's list: two small cards, one above the other.
class BankWindowInApp : public UIBase {
public:
    std::vector<Ref<Node>> Slots;

    BOOST_DESCRIBE_CLASS(BankWindowInApp, (UIBase), (Slots), (), ())
};

/// Something that comes with a product besides its currency.
class BankExtra : public UIBase {
public:
    void SetContent(const ItemPileState& pile);

private:
    Ref<Image> _icon;
    Ref<Text> _count;

    BOOST_DESCRIBE_CLASS(BankExtra, (UIBase), (), (), (_icon, _count))
};

/// A product of the store.
class BankWindowInAppElement : public UIBase {
public:
    void SetContent(const cfg::Billing& product, const cfg::Item& currency);

private:
    Ref<Text> _title, _amount;
    Ref<Image> _icon, _image;
    Ref<UIButton> _buyButton;
    OptionalRef<BankExtra> _extraPrefab;

    BOOST_DESCRIBE_CLASS(BankWindowInAppElement, (UIBase), (), (),
                         (_title, _amount, _icon, _image, _buyButton, _extraPrefab))
};

/// A gift of the day. Once taken, it counts down to the server's midnight.
class BankFreeOptionElement : public UIBase {
public:
    Ref<UIButton> FreeButton;
    const cfg::FreeBankOptions* Data = nullptr;

    void SetContent(const cfg::FreeBankOptions& option);
    void UpdateView();

private:
    void TakeGift();

    Ref<Text> _amount, _timerText;
    Ref<Image> _icon, _image;
    Ref<Node> _timer;
    std::vector<Ref<Node>> _whileAvailable;

    BOOST_DESCRIBE_CLASS(BankFreeOptionElement, (UIBase), (FreeButton), (),
                         (_amount, _timerText, _icon, _image, _timer, _whileAvailable))
};

}  // namespace game
