-- Buying land: what a locked plot needs, its price, and its neighbour behind it.

local window = "UIWindowResourcesSpendExpansion"
-- Bare spots of the first plot, and of the one that lies behind it.
local first, behind = {222.5, 195.6}, {219, 185.6}

local function spot(plot)
    look_at(plot[1], plot[2] - 2)
    return ground(plot[1], plot[2] - 0.1)
end

local function ask(plot)
    step(spot(plot))
end

local function close()
    step(window .. "/_closeButton")
end

local function brightness(plot) return (select(2, color(spot(plot)))) end
local function price() return tonumber(text(window .. "/_coloredCount"):match("(%d+)%s*$")) end

-- A locked plot tells what it needs.
wait(1)
local dark = brightness(first)
expect(not sees("UIOrbExpansion/Lock"), "nothing is for sale to a new player")
ask(first)
screenshot("land-needs-level.png")
expect_equal(text(window .. "/_lockCaption"), "Unlocks at level 3", "what the first plot needs")
expect(not sees(window .. "/_yesButton"), "it cannot be bought")
close()

-- What grows on it answers for the plot.
local fir = 6103
step(object(fir))
expect_equal(text(window .. "/_lockCaption"), "Unlocks at level 3", "what a fir on the first plot tells")
close()

reach_level(12)
set_count("Coin", 99)
wait(3)
ask(behind)
screenshot("land-needs-neighbour.png")
expect(text(window .. "/_description"):find("next to this one"), "the plot behind needs a neighbour")
expect(not sees(window .. "/_yesButton"), "it cannot be bought at its level either")
close()

-- Too few coins buy nothing.
ask(first)
local first_price = price()
step("Buy the land", 1)
screenshot("land-too-dear.png")
step("UiPopupCurrencyPurchase/_closeButton", 0.6)
close()
expect_equal(count("Coin"), 99, "the coins after a purchase that was refused")

-- What is carried comes to a tap on locked land, but cannot stay there.
local savings = 99999999  -- the offer has room for them
set_count("Coin", savings)
start_placing("FlowerBed")
ask(first)
expect(not sees(window), "no window opens while something is placed")
step("Accept", 0.3)
expect(sees("Buy this land first"), "the refusal says why")
step("Cancel", 1.8)
screenshot("land-for-sale.png")
expect(sees("UIOrbExpansion/Lock"), "the plot is marked as for sale")

-- Bought land lights up.
ask(first)
screenshot("land-offer.png")
step("Buy the land")
screenshot("land-unlocking.png")
wait(0.8)
screenshot("land-clearing.png")
wait(2)
screenshot("land-bought.png")
local coins = savings - first_price

local function expect_bought(when)
    expect_equal(count("Coin"), coins, "the coins " .. when)
    expect(brightness(first) > dark + 0.1, "the plot is bright " .. when)
    ask(first)
    expect(not sees(window) and not sees("expansion: '1'"), "it is no longer offered " .. when)
    ask(behind)
    expect(sees(window .. "/_yesButton") and price() > first_price, "its neighbour is for sale, and dearer, " .. when)
    close()
end
expect_bought("after the purchase")
reopen()
wait(1)
expect_bought("after a restart")

spot(first)
start_placing("FlowerBed")
ask(first)
step("Accept", 1)
expect_equal(select(2, stands("FlowerBed")), 195, "the row in which the flower bed stands")
expect_farm_in_order()
