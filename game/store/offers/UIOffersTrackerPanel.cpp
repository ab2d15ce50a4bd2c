#include "game/store/offers/UIOffersTrackerPanel.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "game/core/EventAggregator.h"
#include "game/core/Unasked.h"
#include "game/core/time/TimeManager.h"
#include "game/interface/Views.h"
#include "game/network/NetworkEngine.h"
#include "game/store/BillingManager.h"
#include "game/store/offers/UIOfferIcon.h"

namespace game {
namespace {

constexpr float SwitchTime = 6;
constexpr float TurnSeconds = 0.5f;

const char* IconTemplate(OfferType type) {
    switch (type) {
        case OfferType::Hero: return "Offers/HeroIcon";
        case OfferType::Piggybank: return "Offers/PiggyIcon";
        default: return "Offers/Icon";
    }
}

RunningTween ResizeIcon(UIOfferIcon* icon, float from, float to) {
    icon->GetNode()->SetLocalScale(Vec3(from));
    return Tween(icon, from, to, TurnSeconds, [icon](float scale) { icon->GetNode()->SetLocalScale(Vec3(scale)); });
}

}  // namespace

COMPONENT(UIOffersTrackerPanel)

const OfferData* UIOffersTrackerPanel::GetNextOffer(const OfferData& offer, bool forward) {
    std::vector<const OfferData*> pageable;
    for (const OfferData& each : BillingManager::instance->GetOffersData()) {
        if (each.Type != OfferType::Piggybank && BillingManager::instance->IsActive(each))
            pageable.push_back(&each);
    }
    if (pageable.size() < 2)
        return nullptr;
    if (!forward)
        std::ranges::reverse(pageable);
    const auto shown = std::ranges::find(pageable, offer.OfferId, &OfferData::OfferId);
    return shown == pageable.end() || *shown == pageable.back() ? pageable.front() : *std::next(shown);
}

void UIOffersTrackerPanel::Initialize() {
    UIBase::Initialize();
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnOfferCompleted.Add(this, &UIOffersTrackerPanel::RemoveOfferItem);
    hub.OnOfferActivated.Add(this, [this] { Init(false); });
    hub.OnLevelUpServerInformed.Add(this, [] { BillingManager::instance->LoadOffersData(); });
    BillingManager::instance->OffersLoaded.Add(this, [this] { Init(false); });
    BillingManager::instance->Initialized.Add(this, [this] { Init(true); });
    TimeManager::instance->RepeatCall(this, SwitchTime, [this] { Rotate(); });
    Init(true);
}

void UIOffersTrackerPanel::Init(bool onStart) {
    const BillingManager& billing = *BillingManager::instance;
    if (!billing.IsInitialized() || !Unasked::Offers)
        return;

    // The server may have withdrawn an offer, or moved its end.
    for (UIOfferIcon* icon : std::vector(_activeOffers)) {
        if (const OfferData* offer = billing.GetOfferData(icon->Data.ExclusiveId, icon->Data.OfferId))
            icon->Data = *offer;
        else
            EventAggregator::instance->HandleOfferCompleted(icon->Data.OfferId);
    }

    std::vector<const OfferData*> fresh;
    for (const OfferData& offer : billing.GetOffersData()) {
        if (billing.IsActive(offer) && !GetOfferIcon(offer.OfferId))
            fresh.push_back(&offer);
    }
    if (fresh.empty())
        return;
    // Each start may show one window, but only the day's first one does: a short visit is for the farm.
    const OfferData* soonest = std::ranges::min(fresh, {}, &OfferData::EndTime);
    const OfferData* shownAtStart = UIOfferIcon::HasAnyOpenedToday() ? nullptr : soonest;
    for (const OfferData* offer : fresh)
        AddOfferIcon(*offer, !onStart || offer == shownAtStart);
    UpdateOfferIcons();
}

UIOfferIcon* UIOffersTrackerPanel::GetOfferIcon(int offerId) const {
    const auto icon = std::ranges::find(_activeOffers, offerId, [](const auto& each) { return each->Data.OfferId; });
    return icon != _activeOffers.end() ? icon->Get() : nullptr;
}

void UIOffersTrackerPanel::AddOfferIcon(const OfferData& offer, bool needDialogue) {
    const Ref icon = Views::Create<UIOfferIcon>(IconTemplate(offer.Type), GetNode());
    if (!icon)
        return;
    icon->GetNode()->SetName(fmt::format("Offer {}", offer.OfferId));
    icon->SetContent(offer, needDialogue);
    icon->OnTimeEnd.Add(this, [id = offer.OfferId] { EventAggregator::instance->HandleOfferCompleted(id); });
    _activeOffers.push_back(icon);
}

void UIOffersTrackerPanel::RemoveOfferItem(int offerId) {
    UIOfferIcon* icon = GetOfferIcon(offerId);
    if (!icon)
        return;
    std::erase(_activeOffers, icon);
    const std::string& banner = icon->Data.Image;
    if (std::ranges::none_of(_activeOffers, [&](const auto& other) { return other->Data.Image == banner; }))
        NetworkEngine::ReleaseCachedTexture(banner);
    icon->GetNode()->Destroy();
    UpdateOfferIcons();
}

void UIOffersTrackerPanel::UpdateOfferIcons() {
    _turn.Stop();
    _dynamicOfferIcons = _activeOffers;
    auto pinned =
        std::ranges::find(_dynamicOfferIcons, OfferType::Piggybank, [](auto& icon) { return icon->Data.Type; });
    if (pinned == _dynamicOfferIcons.end() && _dynamicOfferIcons.size() > 1)
        pinned = _dynamicOfferIcons.begin() + 1;

    for (UIOfferIcon* icon : _activeOffers) {
        icon->GetNode()->SetLocalScale(Vec3(1));
        icon->Show(true);
    }
    if (pinned != _dynamicOfferIcons.end()) {
        (*pinned)->GetNode()->SetAsLastSibling();
        _dynamicOfferIcons.erase(pinned);
    }
    for (size_t i = 1; i < _dynamicOfferIcons.size(); ++i)
        _dynamicOfferIcons[i]->Show(false);
}

void UIOffersTrackerPanel::Rotate() {
    if (_dynamicOfferIcons.size() < 2)
        return;
    _turn = ResizeIcon(_dynamicOfferIcons.front(), 1, 0).OnComplete([this] {
        _dynamicOfferIcons.front()->Show(false);
        std::ranges::rotate(_dynamicOfferIcons, _dynamicOfferIcons.begin() + 1);
        _dynamicOfferIcons.front()->Show(true);
        _turn = ResizeIcon(_dynamicOfferIcons.front(), 0, 1);
    });
}

}  // namespace game
