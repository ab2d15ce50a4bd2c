-- The order board on its sample data, and the heads-up display around it.

local function devkey(name)
    key("F1")
    tap(name)
    wait(1)
end

local function close()
    tap("_closeButton")
    wait(0.8)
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

wait(1)

-- The board opens on an order that can be delivered, and shows whichever is tapped.
devkey("Order board")
expect_equal(text("_itemHolder"), "4/3 9/6 5/2", "what the first order needs")
tap("Order 2")
wait(0.6)
expect_equal(text("_itemHolder"), "0/2 2/2 1/4", "what the second order needs")
expect_equal(text("_rewardHolder"), "1 150 90", "its reward")
tap("Order 7")
wait(0.6)
expect(select(3, area("_itemHolder")) < select(3, area("_details")), "four kinds of goods fit")
screenshot("orders-short.png")
tap("Order 6/_timerText")
wait(0.6)
expect(not sees("_acceptButton"), "a place that waits has nothing to deliver")
screenshot("orders-waiting.png")
close()
devkey("Order board")
expect_equal(text("_requesterName"), "Granny Plum", "who asks when the board opens again")
close()

-- Any other window takes the whole screen for itself.
devkey("Credits")
expect_gone(counters)
expect_gone(buttons)
close()

local function look_at_all(suffix)
    expect_whole(counters)
    expect_whole(buttons)
    screenshot("hud-" .. suffix .. ".png")
    devkey("Order board")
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
notch(90, 90)
wait(0.2)
expect(area("_experienceCountPanel") > 90 / 2000 and select(3, area("_buttonSettings")) < 1 - 90 / 2000,
       "the display keeps clear of the notch")
look_at_all("phone")
