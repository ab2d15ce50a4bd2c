#pragma once

#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/interface/overlays/PrevWindow.h"

namespace cfg {
enum class SceneZone;
enum class ShopCatergoryCategoryType;
}  // namespace cfg

namespace game {

enum class ActivateResult;
struct HousesNeeded;
struct LeaderboardState;
struct ShopState;

/// Sells buildings, and suggests one where the town lacks beds, communal places or rating.
class ShopManager : public BaseManager<ShopManager> {
public:
    static constexpr float DefaultShopTimer = 90;

    /// The entry at whose card a lesson points.
    const cfg::ShopItem* TutorialTargetItem = nullptr;

    void Initialize(PlayerState& state) override;

    /// The page of sights opens with the first leaderboard.
    bool AreSightsOpen() const;

    // Buying

    /// The price of the next copy. Null for an entry without prices.
    static const cfg::ItemPile* GetCurrentPrice(const cfg::ShopItem& shopItem);
    static bool IsEnoughMoney(const cfg::ShopItem& shopItem);
    /// Lets the player look for a place for what the entry sells, unless something speaks against that.
    static ActivateResult BuyBuilding(const cfg::ShopItem& shopData);
    /// Takes the price of the next copy, when the player puts it down.
    static bool TryBuy(const cfg::ShopItem& shopItem);
    /// Where the search for a free place begins.
    static cfg::SceneZone GetPriorityZone(cfg::ShopCatergoryCategoryType type);

    // Suggestions. Each may find none.

    /// Something of which the player may own another copy: the first on that page, or the one whose limit has the
    /// fewest steps, and of those the cheapest. `byCost` leaves out what the player cannot pay.
    static const cfg::ShopItem* GetObjectToBuy(ShopPage category, bool first, bool byCost);
    static const cfg::ShopItem* GetShopItemForRating(bool byCost);
    /// A site whose building will raise the rating.
    static const cfg::SceneObject* GetConstructionForRating();

    // Leading the player there

    /// The page that sells an object. `Later` if none does.
    static ShopPage GetPageToOpen(std::string_view id);
    /// `card` is the id of a finished building.
    static void OpenShopOnPage(ShopPage pageToOpen, std::string_view card = {},
                               PrevWindow source = PrevWindow::MainScreen);
    static void ShowItem(const cfg::SceneObject& target);
    static void ShowItem(const cfg::ShopItem& target);
    static void ShowHouseToBuy(PrevWindow source);
    /// What a payment window needs in order to ask for so many finished houses, too.
    static HousesNeeded NeedHouses(int count);

    /// These two open a popup, whose button leads on.
    static void ShowCommunalHint();
    static void ShowRatingHint();
    static void FollowRatingHint();

    /// Leads from the window of the workers to a house.
    static void ShowInviteHouseHint();

    // The timed request

    /// How many seconds the request takes.
    static float ShopTimer();
    bool IsRequestInProgress() const;
    bool IsRequestReady() const;

    // Nothing calls these at present.

    static void ShowCommunalToBuy();
    /// Opens a popup, whose button leads on.
    static void ShowHouseHint();
    /// For testers: closes the shop and lets the player look for a place, whatever speaks against that.
    static void DebugBuyBuilding(const cfg::ShopItem& shopData);

private:
    void CompleteRequestWhenDue();

    ShopState* _state = nullptr;
    const LeaderboardState* _leaderboards = nullptr;
};

}  // namespace game
