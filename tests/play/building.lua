-- A house from its purchase to its last place, with the game closed in between.

set_count("Coin", 1000)
local houses, rating = #objects("House_01_small"), count("CityRating")

local function choose_cottage()
    steps("_buttonShop", "Homes", "House_01_small/ButtonBuy")
end

-- A purchase that is cancelled costs nothing and leaves nothing.
look_at(235, 202)
choose_cottage()
key("Escape")
wait(0.5)
expect(mode() == "Game" and count("Coin") == 1000 and #objects("Construction_House_01_small") == 0, "all is as before")

-- Taken ground is refused.
choose_cottage()
local price = tonumber(text("_purchasePriceText"))
screenshot("building-preview.png")
local _, _, preview = carried()
drag(preview, ground(232, 204))
step("Accept", 0.4)
screenshot("building-refused.png")
expect(sees("This place is taken") and count("Coin") == 1000, "the place is refused, and nothing is paid")

-- It is placed, turned and paid.
tap(ground(235.5, 202.5))
tap("Rotate")
set_count("Coin", 0)
step("Accept", 0.3)
expect(sees("Not enough resources") and mode() == "BuildFromShop", "without the coins it stays in the hand, and says why")
set_count("Coin", 1000)
sounds()
step("Accept", 1.5)
expect(sounds():find("hammer"), "the work is heard")
expect_equal(count("Coin"), 1000 - price, "the coins after the purchase")
local id = objects("Construction_House_01_small")[1]
screenshot("building-site.png")

-- It goes on while the game is closed, and cannot be unwrapped early.
restart()
look_at(235, 202)
step(object(id), 0.5)
screenshot("building-offer.png")
expect(sees("_buttonConfirmSpeedup") and not sees("_buttonReady"), "a tap offers to finish it")
step(ground(237, 196), 0.2)
expect(not sees("_buttonConfirmSpeedup"), "a tap elsewhere takes the offer away")
advance(1)
restart()
look_at(235, 202)
wait(1)
screenshot("building-wrapped.png")

-- Two quick taps unwrap it once.
sounds()
tap("_buttonReady")
step(ground(235.5, 202.5), 0.3)
screenshot("building-unwrapping.png")
wait(0.4)
screenshot("building-unwrapped.png")
expect(sounds():find("building_unwrap"), "the paper is heard")
wait(4)
tap("_buttonBack")  -- the empty house has offered candidates
step("_closeButton", 0.6)
expect(not sees("_buttonReady") and not sees("Gift"), "the wrapping is gone")

-- It is moved.
hold(object(id), 1.1)
drag(ground(235.5, 202.5), ground(234.5, 204.5))
step("Accept", 1)

-- A look that is only tried on is taken off again; one that is bought stays.
local function try_on(look)
    hold(object(id), 1.1)
    wait(0.7)
    step(look, 0.5)
end
try_on("Cottage_Toadstool")
screenshot("building-looks.png")
step("Accept", 1)
expect(not sees("Cottage_Toadstool"), "the menu and the look are gone")
try_on("Cottage_Seaside")
local look_price = tonumber(text("_buyButton"))
steps("_buyButton", "_yesButton", "Accept")

restart()
local x, y, turned, kind = stands(id)
expect_equal(("%s %d %d %s"):format(kind, x, y, turned), "House_01_small 233 203 true", "what stands there")
expect_equal(#objects("House_01_small"), houses + 1, "the number of houses")
expect_equal(count("Coin"), 1000 - price - look_price, "the coins in the end")
expect_equal(count("CityRating"), rating + 5, "the rating in the end")
expect_farm_in_order()
look_at(235, 202)
screenshot("building-dressed.png")
try_on("_scrollTransform/Cottage_Seaside")
expect(sees("Chosen"), "it wears the look that was bought")
