-- The shop's pages, and all that it says when it does not sell.

prepare("level-8")
expect(sees("ShopNotify"), "the button tells of news")

local function open(page)
    step(page, 0.6)
end

local left, _, right, bottom = area("_buttonShop/Label")
step({(left + right) / 2, bottom - 0.002}, 1)
expect(sees("UIWindowShop2"), "the button's word can be touched down to its lower edge")
screenshot("shop-pages.png")
for _, page in ipairs{"Production", "Farming", "Homes", "Village", "Decor"} do
    open(page)
    expect(sees("New"), "what the levels have brought is marked in " .. page)
    screenshot("shop-" .. page:lower() .. ".png")
end
drag("Bench/ButtonBuy", {0.25, 0.5})
wait(0.5)
expect_equal(mode(), "Game", "the mode after scrolling by a card")
open("_backButton")
expect(sees("Beds for more workers") and not sees("_backButton"), "the way back leads to all pages")
open("_closeButton")
expect(not sees("ShopNotify"), "nothing is new any more")

-- A later level
script("activateQuest('Quests01_Cheesemaker')")
open("_buttonShop")
open("Homes")
expect(not sees("New"), "a card is new only once")
expect_equal(text("House_03_medium/_levelNeededText"), "Level 11", "what a locked card says")
open("House_03_medium/ButtonBuy")
expect(mode() == "Game" and sees("Homes") and sees("House_03_medium"), "a locked card sells nothing")

-- Too little rating: the hint leads to a building that raises it, where no building site would.
take_away("Construction_Fair")
open("Production")
expect(sees("Cheesemaker/_questNotify"), "what a quest asks for is marked")
step("Cheesemaker/_requiredRating", 0.3)
expect(says("required_city_rating"), "the figure explains itself")
open("Cheesemaker/ButtonBuy")
screenshot("shop-rating.png")
open("UIWindowRatingHint/_showButton")
expect(sees("Village") and sees("PetsShop"), "the hint turns the page")

-- Too few coins
set_count("Coin", 10)
open("PetsShop/ButtonBuy")
screenshot("shop-coins.png")
expect(sees("UiPopupCurrencyPurchase") and mode() == "Game", "the missing coins are offered")
expect(not sees("UIHUD/_coinsCountPanel"), "the shop has counters of its own")
open("UiPopupCurrencyPurchase/_closeButton")
open("_closeButton")
set_count("Coin", 5000)

-- No room in the town for another house
script("incrementCommunalCount(3)")
open("_buttonShop")
open("Homes")
open("House_02_small/ButtonBuy")
screenshot("shop-places.png")
expect(sees("5/5"), "the hint tells how many houses the town can keep")
open("UIWindowCommunalHint/Capacity")
wait(1)
expect(sees("UIWindowWorkers") and not sees("UIWindowShop2"), "and leads to those who live in them")
open("_closeButton")
open("_buttonShop")
open("Homes")
open("House_02_small/ButtonBuy")
open("UIWindowCommunalHint/_showButton")
expect(sees("Village") and sees("PetsShop"), "the hint leads to what makes room")

-- The last copy
open("PetsShop/ButtonBuy")
wait(0.5)
open("Accept")
open("_buttonShop")
open("Village")
screenshot("shop-built.png")
expect(sees("PetsShop/Built"), "the card says that there are no more")
local coins = count("Coin")
open("PetsShop/ButtonBuy")
expect(mode() == "Game" and count("Coin") == coins and coins < 5000, "it is sold once")
