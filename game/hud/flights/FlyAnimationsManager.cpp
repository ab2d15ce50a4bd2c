/*
 * Turns a gain into a Flight and sends it to the element that counts it. RunDropsAnimation splits
 * a batch into single items, RunAddAnyItemAnimation picks a route for each, and the routes fill in
 * picture, target and arrival. Currencies pass through RunAddCurrencyAnimation, which updates a
 * counter as the icon lands; goods go to the storage with the inventory bar opened first. Both
 * ways meet in RunItemFlyToTarget, which hands the flight to Fly. The inventory must already hold
 * the gain, because counters take their number from it.
 */
#include "game/hud/flights/FlyAnimationsManager.h"

#include <numeric>

#include "engine/ui/RectFrame.h"
#include "engine/ui/paint/Image.h"
#include "game/community/leaderboards/LeaderboardButton.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/hud/UIHUD.h"
#include "game/hud/counters/CountPanels.h"
#include "game/hud/counters/UIInventoryBar.h"
#include "game/interface/UIManager.h"
#include "game/player/ItemPileState.h"
#include "game/story/narrative/UINarrativeBar.h"

namespace game {
namespace {

using TrailType = FlyItemIcon::TrailType;

/// A part of the heads-up display; none in a scene without one.
template <class Part>
Part* OfHud(Part* (UIHUD::*part)() const) {
    const UIHUD* hud = UIManager::instance->HUD;
    // The getter is called only if there is a display, so callers have to expect null.
    return hud ? (hud->*part)() : nullptr;
}

// Picture and target are left open here; the route or RunAddCurrencyAnimation fills them in.
Flight FlightFrom(Vec3 start, bool fromCanvas, FlightOptions options, TrailType trail) {
    return {.From = start, .FromCanvas = fromCanvas, .Options = std::move(options), .Trail = trail};
}

Flight ProductFlight(const cfg::Item& item, Node* target, Vec3 start, bool fromCanvas, FlightOptions options) {
    Flight flight = FlightFrom(start, fromCanvas, std::move(options), TrailType::Resource);
    flight.Picture = GetIconPath(item);
    flight.To = target;
    flight.HasGlitters = item.HasGlitter;
    flight.IsProduct = true;
    // A ground drop ignores a size that the caller has set.
    if (flight.Options.Type == FlyTypes::GroundDrop)
        flight.Options.Size.reset();
    return flight;
}

}  // namespace

void FlyAnimationsManager::PlaySound() {
    SoundEngine::PlaySound("resource_flying");
}

// Piles of other types and unknown items are left out. With a Delay of 1, three items start after
// 1, 1.5 and 2 seconds.
void FlyAnimationsManager::RunDropsAnimation(std::span<const ItemPileState> items, Vec3 start, bool fromCanvas,
                                             FlightOptions options) {
    constexpr float SecondsApart = 0.5f;
    // Gathered first, so that the first and the last are icons that really fly. If the last pile
    // were skipped inside the loop below, nobody would carry the completion.
    std::vector<const cfg::Item*> flying;
    for (const ItemPileState& pile : items) {
        const cfg::Item* item = DB::instance->GameData.FindItem(pile.ItemName);
        if (item && pile.Type == ItemPileType::Items)
            flying.push_back(item);
    }
    // With nothing to fly the caller still gets its completion, after the same delay.
    if (flying.empty())
        DelayedCall(this, options.Delay, options.OnComplete);
    for (size_t index = 0; index < flying.size(); ++index) {
        const bool isLast = index + 1 == flying.size();
        // Only the options listed here are passed on to each icon. Three items get the indices 0,
        // 1 and -1; a single one gets 0, as being first is tested before being last, and it still
        // carries the completion.
        RunAddAnyItemAnimation(*flying[index], start, fromCanvas,
                               {.Delay = options.Delay + SecondsApart * static_cast<float>(index),
                                .Type = options.Type,
                                .Shine = options.Shine,
                                .Index = index == 0 ? 0
                                         : isLast   ? -1
                                                    : 1,
                                .Order = flying[index] == DB::CurrencySettings().ExperienceItem ? 0 : -1,
                                .OnComplete = isLast ? options.OnComplete : Callback<>()});
    }
}

void FlyAnimationsManager::RunAddAnyItemAnimation(const cfg::Item& item, Vec3 start, bool fromCanvas,
                                                  FlightOptions options) {
    using Route = void (FlyAnimationsManager::*)(Vec3, bool, FlightOptions);
    const cfg::CurrencySettings& currencies = DB::CurrencySettings();
    const std::pair<const cfg::Item*, Route> routes[] = {
        {currencies.SoftCurrencyItem, &FlyAnimationsManager::RunAddCoinsAnimation},
        {currencies.ExperienceItem, &FlyAnimationsManager::RunAddExperienceAnimation},
        {currencies.HardCurrencyItem, &FlyAnimationsManager::RunAddBoostAnimation},
        {currencies.CityRatingItem, &FlyAnimationsManager::RunAddCityRatingAnimation},
        {currencies.LeaderboardScore, &FlyAnimationsManager::RunAddLeaderboardAnimation},
        {currencies.NarrativeCurrency, &FlyAnimationsManager::RunAddNarrativeProgressAnimation},
    };
    // Items are compared by address, so the caller must pass the object that the configuration
    // holds. A copy of a currency would match no route and fly to the storage like goods.
    for (const auto& [currency, route] : routes) {
        if (currency == &item)
            return (this->*route)(start, fromCanvas, std::move(options));
    }
    RunAddResourceItemAnimation(item, start, fromCanvas, std::move(options));
}

void FlyAnimationsManager::RunAddCoinsAnimation(Vec3 start, bool fromCanvas, FlightOptions options) {
    RunAddCurrencyAnimation(*DB::CurrencySettings().SoftCurrencyItem, OfHud(&UIHUD::CoinsCountPanel),
                            FlightFrom(start, fromCanvas, std::move(options), TrailType::Coin),
                            {this, [this] { PlayCoins(); }});
}

/// As they land. Those that land together are heard as one handful.
void FlyAnimationsManager::PlayCoins() {
    // Landings at 10.0, 10.2 and 10.35 seconds are heard at the first and the third. The silent
    // one does not move _coinsHeardAt, so a steady stream of coins keeps sounding instead of
    // falling silent after the first.
    constexpr double HandfulSeconds = 0.3;
    if (Clock::Time() - _coinsHeardAt < HandfulSeconds)
        return;
    _coinsHeardAt = Clock::Time();
    SoundEngine::PlaySound("coins");
}

void FlyAnimationsManager::RunAddBoostAnimation(Vec3 start, bool fromCanvas, FlightOptions options) {
    RunAddCurrencyAnimation(*DB::CurrencySettings().HardCurrencyItem, OfHud(&UIHUD::BoostCountPanel),
                            FlightFrom(start, fromCanvas, std::move(options), TrailType::Boost));
}

void FlyAnimationsManager::RunAddExperienceAnimation(Vec3 start, bool fromCanvas, FlightOptions options) {
    LevelManager& levels = *LevelManager::instance;
    // A level-up that is due or already running is taken up before the new experience sets off.
    if (levels.LevelingInProgress() || levels.IsReadyToLevelUp())
        levels.StartLevelupAnimation(true);
    Flight flight = FlightFrom(start, fromCanvas, std::move(options), TrailType::Exp);
    flight.DoBump = false;
    RunAddCurrencyAnimation(*DB::CurrencySettings().ExperienceItem, OfHud(&UIHUD::ExperienceCountPanel), flight,
                            {&levels, [&levels] { levels.UpdateExperienceBarVisual(); }});
}

void FlyAnimationsManager::RunAddCityRatingAnimation(Vec3 start, bool fromCanvas, FlightOptions options) {
    RunAddCurrencyAnimation(*DB::CurrencySettings().CityRatingItem, OfHud(&UIHUD::CityRatingCountPanel),
                            FlightFrom(start, fromCanvas, std::move(options), TrailType::CityRating));
}

void FlyAnimationsManager::RunAddLeaderboardAnimation(Vec3 start, bool fromCanvas, FlightOptions options) {
    // This route passes no CountPanel, so it sets picture and target itself. Without the button,
    // both are left as they were and the pulse stays empty.
    const Ref button = OfHud(&UIHUD::ButtonLeaderboard);
    Flight flight = FlightFrom(start, fromCanvas, std::move(options), TrailType::CityRating);
    Callback<> pulse;
    if (button) {
        flight.Picture = button->LeaderboarScoreIcon()->Picture();
        flight.To = button->LeaderboarScoreIcon()->GetNode();
        pulse = {button, [button] { button->Pulse(); }};
    }
    RunAddCurrencyAnimation(*DB::CurrencySettings().LeaderboardScore, nullptr, std::move(flight), pulse);
}

void FlyAnimationsManager::RunAddNarrativeProgressAnimation(Vec3 start, bool fromCanvas, FlightOptions options) {
    Flight flight = FlightFrom(start, fromCanvas, std::move(options), TrailType::Narrative);
    flight.DoBump = false;
    Callback<> onArrival;
    if (UINarrativeBar* bar = OfHud(&UIHUD::NarrativeBar)) {
        // The bar is opened before the flight is sent, so that the icon has something to land on.
        bar->OpenBar(true);
        flight.Picture = bar->Icon()->Picture();
        flight.To = bar->Icon()->GetNode();
        // The icon takes the height of the one it lands on, whatever size the caller asked for.
        flight.Options.Size = RectFrame::Of(bar->Icon()).Height();
        onArrival = {bar, [bar] {
                         bar->BumpIcon();
                         bar->HandleNarrativeProgressReceived();
                     }};
    }
    RunAddCurrencyAnimation(*DB::CurrencySettings().NarrativeCurrency, nullptr, std::move(flight), onArrival);
}

// Joins a flight to its counter. A caller without a panel must have set the picture and target
// already; with a panel, the panel's icon decides them, and the size as well.
void FlyAnimationsManager::RunAddCurrencyAnimation(const cfg::Item& item, CountPanel* panel, Flight flight,
                                                   Callback<> onArrival) {
    if (panel) {
        // Comes before the flight is launched, so the panel knows that its number will be set on
        // landing.
        panel->WaitForFlight();
        flight.Picture = panel->Icon()->Picture();
        flight.To = panel->Icon()->GetNode();
        flight.Options.Size = RectFrame::Of(panel->Icon()).Height();
    }
    // Counted now: what the player gains while this is under way comes with its own flight.
    const auto arrive = [count = InventoryManager::instance->Count(item), panel = Ref(panel), onArrival,
                         onComplete = std::exchange(flight.Options.OnComplete, {})] {
        // If the player held 120 when this set off and gains 30 more meanwhile, the counter shows
        // 120 here; the later flight brings it to 150.
        if (panel)
            panel->SetCountText(count, 0, true);
        onArrival();
        // Tested again, since the arrival callback has run in between.
        if (panel)
            panel->ShowCounterEffect(count);
        EventAggregator::instance->HandleCurrencyDropAnimationComplete();
        // The caller comes last and finds the counter already up to date.
        onComplete();
    };
    // The caller's completion was taken out of the options above, so it runs once, as part of
    // arrive, and not again when the flight completes.
    flight.OnReachOffset = {this, arrive};
    flight.OffsetToDispatch = 0.05f;
    RunItemFlyToTarget(std::move(flight));
}

void FlyAnimationsManager::RunAddResourceItemAnimation(const cfg::Item& item, Vec3 start, bool fromCanvas,
                                                       FlightOptions options) {
    RunItemFlyToTarget(ProductFlight(item, OfHud(&UIHUD::DropPoint), start, fromCanvas, std::move(options)), true);
}

void FlyAnimationsManager::RunAddHeroExpAnimation(Node* heroCard, Vec3 start, bool fromCanvas, FlightOptions options) {
    const cfg::Item& experience = *DB::HeroesSettings().HeroExperience;
    // The card takes the place of the storage's drop point; the picture and glitter come from the
    // experience item.
    RunItemFlyToTarget(ProductFlight(experience, heroCard, start, fromCanvas, std::move(options)), true);
}

// The bar is claimed before the flight starts, so that an inventory event for the same gain does
// not move the number early. Without a bar, or without showInventory, the caller's completion
// stays in the options untouched.
void FlyAnimationsManager::RunItemFlyToTarget(Flight flight, bool showInventory) {
    if (const Ref bar = OfHud(&UIHUD::InventoryBar); bar && showInventory) {
        bar->ReadyForResource();
        // Wraps the completion: the bar counts first, then the caller is told, even if the bar is
        // gone by then.
        flight.Options.OnComplete = {this, [bar, then = flight.Options.OnComplete] {
                                         if (bar)
                                             bar->HandleResourceArrived();
                                         then();
                                     }};
    }
    Fly(this, std::move(flight));
}

void FlyAnimationsManager::RunPrefabAnimation(Vec3 start, Vec3 end, std::string prefab, bool fromCanvas,
                                              FlightOptions options) {
    // No counter and no storage bar is involved; the caller reacts through the options alone.
    FlyTemplate(this, std::move(prefab), start, fromCanvas, end, std::move(options));
}

int FlyAnimationsManager::GetNewAnimIndex(int localIndex) {
    // Only -1, 0 and 1 are used as places in a batch; other values get variant 0 and leave the
    // rotation alone.
    if (std::abs(localIndex) > 1)
        return 0;
    // Index 0 may use variants up to 2, index 1 up to 3, and -1 all of them.
    const int highest = localIndex < 0 ? Flight::DropVariants - 1 : 2 + localIndex;
    // In rising order, so if the first is not allowed, none is.
    std::vector<int>& unused = _dropAnimationsRotation;
    // Starts the rotation over when it is used up, or when even its lowest variant is too high. If
    // 3 is next and index 0 asks, the list is refilled and 0 is given out.
    if (unused.empty() || unused.front() > highest) {
        unused.resize(Flight::DropVariants);
        std::iota(unused.begin(), unused.end(), 0);
    }
    const int variant = unused.front();
    unused.erase(unused.begin());
    return variant;
}

}  // namespace game
