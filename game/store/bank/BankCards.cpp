#include "game/store/bank/BankCards.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/time/DateUtils.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/UIManager.h"
#include "game/store/BillingManager.h"

namespace game {

COMPONENT(BankWindowInApp)
COMPONENT(BankExtra)
COMPONENT(BankWindowInAppElement)
COMPONENT(BankFreeOptionElement)

void BankExtra::SetContent(const ItemPileState& pile) {
    _icon->SetPicture(GetIconPath(*pile.Item()));
    _count->SetText("x" + GroupDigits(pile.Count));
}

void BankWindowInAppElement::SetContent(const cfg::Billing& product, const cfg::Item& currency) {
    const std::string& storeId = GetStoreId(product);
    GetNode()->SetName(product.Id);
    _title->SetTerm(product.InAppLocaleId);
    _icon->SetPicture(GetIconPath(currency));
    _image->SetPicture(GetIconPath(product));
    _buyButton->SetText(BillingManager::instance->GetPriceString(storeId));
    _buyButton->OnClick.Add(this, [&storeId] { BillingManager::instance->BuyProduct(storeId, PurchaseSource::Bank); });

    std::vector<ItemPileState> extras;
    for (const ItemPileState& pile : BillingManager::instance->GetProductDrop(storeId)) {
        if (pile.ItemName == currency.Id)
            _amount->SetText(GroupDigits(pile.Count));
        else if (pile.Item())
            extras.push_back(pile);
    }
    if (_extraPrefab)
        ShowCopies(*_extraPrefab, *_extraPrefab->GetNode()->Parent(), extras);
}

void BankFreeOptionElement::SetContent(const cfg::FreeBankOptions& option) {
    Data = &option;
    GetNode()->SetName(option.Id);
    _icon->SetPicture(GetIconPath(*option.Reward.front().Item));
    _amount->SetText(GroupDigits(option.Reward.front().Count));
    _image->SetPicture(GetIconPath(option));
    FreeButton->OnClick.Add(this, &BankFreeOptionElement::TakeGift);
    // Another card's gift may end this one: those of one group are taken together.
    EventAggregator::instance->OnFreeOptionRedeemed.Add(this, [this] { UpdateView(); });
    EventAggregator::instance->OnSecondTick.Add(this, [this] { UpdateView(); });
    UpdateView();
}

void BankFreeOptionElement::TakeGift() {
    const std::vector<ItemPileState> gift = RewardManager::instance->RedeemFreeOption(Data->Id);
    if (gift.empty())
        return;
    RewardManager::ShowAnimatedResources(RewardObject(gift),
                                         {.From = _icon->GetNode()->Position(), .PerItemDelay = 0.1f});
    SoundEngine::PlaySound("puddle_drop");
}

void BankFreeOptionElement::UpdateView() {
    const bool isTaken = RewardManager::instance->FreeRewardTaken(Data->Id);
    for (Node* node : _whileAvailable)
        node->SetActive(!isTaken);
    FreeButton->GetNode()->SetActive(!isTaken);
    UIManager::SetGrayscale(_image, isTaken);
    _timer->SetActive(isTaken);
    if (!isTaken)
        return;
    using namespace std::chrono;
    const DateTime nextDay = DateUtils::DateOf(RewardManager::instance->FreeTimestamp(Data->Id)) + days(1);
    _timerText->SetText(TimeUtils::GetTimeCaption(DateUtils::SecondsIn(nextDay - TimeUtils::ServerDateTime())));
}

}  // namespace game
