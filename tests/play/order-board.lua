-- A full order board on every screen and in every language, and the heads-up display around it.

videos("has nothing")

local function close()
    step("_closeButton")
end

local counters = {"_experienceCountPanel", "_coinsCountPanel", "_boostCountPanel"}
local buttons = {"_cityRatingCountPanel", "_buttonStorage", "_buttonSettings", "_editModeButton"}

local function expect_whole(things)
    for _, thing in ipairs(things) do
        local left, top, right, bottom = area(thing)
        expect(left > 0 and top > 0 and right < 1 and bottom < 1, thing .. " is wholly on the screen")
    end
end

local function expect_gone(things)
    for _, thing in ipairs(things) do expect(not sees(thing), thing .. " has gone") end
end

local function open_board()
    step("_buttonRequests", 1)
end

wait(1)
reach_level(13)
set_count("EggBoiled", 4)
wait(3)
for _ = 1, 2 do
    open_board()
    step("_acceptButton", 4)
end
script("clearStorage()")
for item, held in pairs{Bread = 4, Egg = 1, Milk = 2} do set_count(item, held) end
pin_order(2, {"Bread", "Egg", "Milk", "Honey"})
pin_order(5, {"Bread", "Milk"})

-- The board opens on an order that can be delivered, and shows whichever is tapped.
open_board()
expect(sees("Order 5/_selectedMark") and sees("Order 5/_completionMark"), "the order that can be delivered is selected")
expect_equal(text("Order 5/_stickersParent"), "2k 90 1", "its card")
expect_equal(text("_rewardHolder"), "2 500 90 1", "its reward")
step("Order 2", 0.6)
expect_equal(text("_itemHolder"), "0/2 2/2 1/2 4/2", "what the second order needs")
expect(select(3, area("_itemHolder")) < select(3, area("_details")), "four kinds of goods fit")
screenshot("orders-short.png")
set_count("Honey", 2)
set_count("Egg", 2)
wait(0.1)
expect(sees("Order 2/_completionMark") and text("_itemHolder") == "2/2 2/2 2/2 4/2", "it follows the storage")
close()

-- Only a few windows take the whole screen for themselves.
step("_buttonSettings")
expect_gone(counters)
expect_gone(buttons)
close()

local function look_at_all(suffix)
    expect_whole(counters)
    expect_whole(buttons)
    screenshot("hud-" .. suffix .. ".png")
    open_board()
    expect_whole(counters)
    expect_whole{"MainBackground", "Title Plate", "_closeButton"}
    expect_gone(buttons)
    screenshot("orders-" .. suffix .. ".png")
    close()
end

resize(1920, 1080)
for _, language in ipairs{"German", "Russian", "English"} do
    devkey(language)
    look_at_all(language:lower())
end
resize(1200, 900)
wait(0.2)
look_at_all("tablet")
resize(2000, 900)
notch(90, 0)
wait(0.2)
expect(area("_experienceCountPanel") > 90 / 2000 and select(3, area("_buttonSettings")) < 1 - 90 / 2000,
       "the display keeps clear of the notch, and is the same on the other side")
look_at_all("phone")

-- Where the board would be as wide as the screen, it shrinks beside the notch.
resize(1600, 900)
notch(90, 0)
open_board()
expect(area("MainBackground") > 90 / 1600 and select(3, area("_closeButton")) < 1, "the board keeps clear of the notch")
screenshot("orders-notch.png")
close()
