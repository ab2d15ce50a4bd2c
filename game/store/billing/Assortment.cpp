#include "game/store/billing/Assortment.h"

#include <algorithm>

#include <boost/describe/enum_to_string.hpp>
#include <spdlog/spdlog.h>

#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/DateUtils.h"
#include "game/network/NetworkEngine.h"
#include "game/network/Wire.h"
#include "game/people/CharacterManager.h"
#include "game/player/state/WorkerStates.h"

namespace game {
namespace {

std::string AttributeOf(const TextsByName& attributes, const std::string& name, std::string_view otherwise = "") {
    const auto attribute = attributes.find(name);
    return std::string(attribute != attributes.end() ? attribute->second : otherwise);
}

template <class T>
std::optional<T> OptionalMember(const Wire::Json& object, std::string_view name) {
    const Wire::Json& member = Wire::Member(object, name);
    return member.is_null() ? std::nullopt : std::optional(Wire::Read<T>(member));
}

/// A kind of pile goes by its name or by its number.
std::vector<ItemPileState> ReadDrops(const Wire::Json& reward) {
    std::vector<ItemPileState> piles;
    for (const ItemPileType type : {ItemPileType::Items, ItemPileType::Heroes, ItemPileType::SceneObjects}) {
        const std::string name = boost::describe::enum_to_string(type, "");
        for (const std::string& key : {name, std::to_string(static_cast<int>(type))}) {
            for (const auto& [id, count] : Wire::Read<CountsByItem>(Wire::Member(reward, key)))
                ItemPileUtils::AddRewardToPileList(piles, ItemPileState{id, count, type});
        }
    }
    return piles;
}

/// Throws `Wire::Malformed`.
OfferData ReadOffer(const ExclusiveInfo& exclusive, const OfferExtendedInfo& info, const Wire::Json& items) {
    const auto text = [&](std::string_view name) { return Wire::Read<std::string>(Wire::Member(items, name)); };
    const std::chrono::milliseconds timeLeft(exclusive.durationMillis - exclusive.sinceStartedMillis);
    OfferData offer{.ExclusiveId = exclusive.id,
                    .OfferId = info.id,
                    .EndTime = TimeUtils::ServerDateTime() + timeLeft,
                    .ProductId = AttributeOf(info.attributes, "purchaseID"),
                    .OldOfferProductId = text("OldOfferProductId"),
                    .Drops = ReadDrops(Wire::Member(items, "Reward")),
                    .WorkerReward = OptionalMember<WorkerOfferStats>(items, "Worker"),
                    .Image = AttributeOf(info.attributes, "offerImage"),
                    .Icon = AttributeOf(exclusive.attributes, "icon"),
                    .IconHasText = IsSameName(AttributeOf(exclusive.attributes, "hasText", "true"), "true"),
                    .Prefab = text("Prefab"),
                    .TitleLocalization = text("Title"),
                    .Description = text("Description")};
    offer.SalePercents = NumberIn<int>(AttributeOf(info.attributes, "salePercents")).value_or(0);
    if (std::ranges::count(offer.Drops, ItemPileType::Heroes, &ItemPileState::Type))
        offer.Type = OfferType::Hero;
    return offer;
}

/// Nobody should pay for a hero who has come already.
bool IsKnownHero(const ItemPileState& pile) {
    return pile.Type == ItemPileType::Heroes && CharacterManager::instance->HasHero(pile.ItemName);
}

template <class Documents>
auto FindByStoreId(const Documents& documents, std::string_view productId) -> decltype(&*documents.begin()) {
    for (const auto& document : documents) {
        if (GetStoreId(document) == productId)
            return &document;
    }
    return nullptr;
}

}  // namespace

float OfferData::SecondsLeft() const {
    return std::max(0.0f, DateUtils::SecondsIn(EndTime - TimeUtils::ServerDateTime()));
}

void Assortment::ReadSave(BillingState& state) {
    _offersStates = &state.OffersStates;
    _piggyBank = Make<game::PiggyBank>(state, _offers);
}

// Products

const PaymentOption* Assortment::FindOption(std::string_view productId, std::optional<BillingType> type) const {
    for (const PaymentOption& option : _products) {
        if (option.productId == productId && (!type || option.type == boost::describe::enum_to_string(*type, "")))
            return &option;
    }
    return nullptr;
}

double Assortment::GetPriceFromOurServer(std::string_view productId) const {
    const PaymentOption* option = FindOption(productId);
    return option ? option->price / 100.0 : -1;
}

Assortment::Piles Assortment::GetProductDrop(std::string_view productId, int offerId, bool forSubscription) const {
    if (offerId != NoneOfferId)
        return FindOffer(offerId) ? FindOffer(offerId)->Drops : Piles();
    Piles piles;
    const auto type = forSubscription ? std::optional(BillingType::Subscription) : std::nullopt;
    if (const PaymentOption* option = FindOption(productId, type)) {
        for (const auto& [id, count] : option->drop)
            piles.push_back({id, count});
    }
    return piles;
}

std::vector<const cfg::Billing*> Assortment::GetProductsData(BillingType type) const {
    std::vector<const cfg::Billing*> products;
    for (const cfg::Billing& product : DB::instance->GameData.GetBillings()) {
        if (FindOption(GetStoreId(product), type))
            products.push_back(&product);
    }
    return products;
}

const cfg::Billing* Assortment::GetProductData(std::string_view productId) {
    return FindByStoreId(DB::instance->GameData.GetBillings(), productId);
}

std::pair<const cfg::Subscriptions*, const PaymentOption*> Assortment::GetSubscriptionData(
    std::string_view productId) const {
    return {FindByStoreId(DB::instance->GameData.GetSubscriptions(), productId),
            FindOption(productId, BillingType::Subscription)};
}

// Offers

const OfferData* Assortment::FindOffer(int offerId) const {
    const auto offer = std::ranges::find(_offers, offerId, &OfferData::OfferId);
    return offer != _offers.end() ? &*offer : nullptr;
}

const OfferData* Assortment::GetOfferData(int exclusiveId, int offerId) const {
    const OfferData* offer = FindOffer(offerId);
    return offer && offer->ExclusiveId == exclusiveId ? offer : nullptr;
}

OfferState* Assortment::FindOfferState(int offerId) const {
    const auto state = std::ranges::find(*_offersStates, offerId, &OfferState::OfferId);
    return state != _offersStates->end() ? &*state : nullptr;
}

bool Assortment::IsActive(const OfferData& offer) const {
    const OfferState* state = FindOfferState(offer.OfferId);
    return state && state->Type == OfferStateType::Active && offer.SecondsLeft() > 0;
}

Own<WorkerPreview> Assortment::GetWorkerFromStats(const WorkerOfferStats& stats) {
    Own<WorkerPreview> worker = Make<WorkerPreview>();
    worker->GeneratedName = stats.Name;
    worker->GeneratedWorkerId = stats.VisualId;
    for (const OfferSkill& skill : stats.Skills)
        worker->GeneratedSkills.push_back({skill.Id, skill.Level});
    if (!stats.PerkId.empty())
        worker->GeneratedPerks = {stats.PerkId};
    worker->IsPregen = true;
    return worker;
}

void Assortment::SetOffers(const std::vector<ExclusiveInfo>& exclusives) {
    _offers.clear();
    const auto disabled = DB::instance->GameData.GetDisabledOffers();
    for (const ExclusiveInfo& exclusive : exclusives) {
        if (exclusive.sinceStartedMillis < 0 ||
            std::ranges::count(disabled, exclusive.id, &cfg::DisabledOffers::OfferId))
            continue;
        for (const OfferExtendedInfo& info : exclusive.offers) {
            try {
                if (info.attributes.contains("items"))
                    AddOffer(exclusive, info);
            } catch (const Wire::Malformed& error) {
                spdlog::warn("The offer {} cannot be read: {}", info.id, error.what());
            }
        }
    }
    for (OfferState& state : *_offersStates) {
        if (!FindOffer(state.OfferId))
            state.Type = OfferStateType::Closed;
        else if (state.Type == OfferStateType::Initial)
            state.Type = OfferStateType::Active;
    }
}

void Assortment::AddOffer(const ExclusiveInfo& exclusive, const OfferExtendedInfo& info) {
    const Wire::Json items = Wire::Parse(info.attributes.at("items"));
    const std::optional<PiggyBankData> piggy = OptionalMember<PiggyBankData>(items, "PiggyBankData");
    const OfferData read = ReadOffer(exclusive, info, items);
    if (std::ranges::any_of(read.Drops, IsKnownHero))
        return;
    if (read.WorkerReward && !DB::instance->GameData.HasWorker(read.WorkerReward->VisualId)) {
        return NetworkEngine::AppLogRequest(
            fmt::format("Offer worker visual with ID \"{}\" wasn't found in GameData", read.WorkerReward->VisualId),
            false);
    }

    OfferData& offer = _offers.emplace_back(read);
    if (piggy) {
        offer.Type = OfferType::Piggybank;
        offer.Repeatable = true;
        _piggyBank->TryInitializePiggyOffer(offer, *piggy);
    }

    OfferState* state = FindOfferState(info.id);
    if (state && state->Type != OfferStateType::Closed)
        return;
    if (state)
        state->Type = OfferStateType::Initial;
    else
        _offersStates->push_back({info.id});
    EventAggregator::instance->HandleNewOffer(std::to_string(info.id), exclusive.durationMillis, read.ProductId);
}

}  // namespace game
