-- A truck is loaded, drives to market while the game is closed, and is unloaded; a second one is bought.

local function open_yard() step("_buttonSales") end
local function close_yard()
    step("UIWindowSalesLoad/_closeButton")
    answer_the_carter()
end

-- As "04:59 min sec". Each digit is written on both halves of its flap.
local function clock(lane)
    local shown = text(lane .. "/Clock")
    return ("%s%s:%s%s %s"):format(shown:match("^(%d) %d (%d) %d (%d) %d (%d) %d (.*)"))
end

local function between_flips(lane)
    while sees(lane .. "/Falling") or sees(lane .. "/Landing") do wait(0.05) end
    return clock(lane)
end

-- Each full box opens the popup of the next.
local function load_all(lane, boxes)
    step(lane .. "/Box " .. boxes)
    for _ = 1, boxes do step("Fill") end
end

prepare("level-8")
script("clearStorage()")
set_count("Corn", 5)
set_count("Egg", 2)
open_yard()
expect_equal(text("Lane 1/Box 1"), "x5", "the corn that is asked for")
expect(sees("Lane 1/Box 1/Ready") and not sees("Lane 1/Box 2/Ready"), "only the corn is there")
expect(sees("Lane 2/Unlocks at level 9") and not sees("Lane 2/Buy"), "the second truck is not yet for sale")
screenshot("trucks-waiting.png")

-- Loading, with one egg short
sounds()
step("Lane 1/Box 2")
expect_equal(heard("thud"), 1, "the sounds of one press")
expect_equal(text("Box Popup/_count"), "2/4", "the eggs in the popup")
set_count("Egg", 3)
expect_equal(text("Box Popup/_count"), "3/4", "the popup after another egg has come")
screenshot("trucks-popup.png")
step("Lane 3/_lockedPanelButton")
expect(not sees("Box Popup"), "a press beside the popup hides it")
step("Lane 1/Box 2")
step("Fill")
step("UIWindowResourcesBuy/_yesButton")
wait(0.5)
expect(sees("Lane 1/Box 2/Done"), "the bought egg completes the box")
expect_equal(count("Egg"), 0, "the eggs that are left")
expect_equal(text("Box Popup/_count"), "5/5", "the popup that has opened by itself")
screenshot("trucks-half-loaded.png")
local experience, promised = count("Experience"), tonumber(text("Box Popup/_experience"))
step("Fill")
expect_equal(count("Experience") - experience, promised, "the experience for the box")
wait(1.55)
screenshot("trucks-leaving.png")
wait(2)
expect(between_flips("Lane 1"):match("^00:1%d min s$"), "the clock counts the first short trip")
expect(not sees("Lane 1/Box 1"), "the truck has gone")
screenshot("trucks-away.png")

-- It comes back while the game is closed.
close_for(1)
wait(3)
open_yard()
screenshot("trucks-back.png")
local room = count("InventorySpace")
set_count("InventorySpace", 0)
step("Lane 1/Reward 1")
expect(sees("Lane 1/Reward 1") and count("Nails") == 0, "a full storage leaves the reward where it is")
set_count("InventorySpace", room)
step("Lane 1/Reward 1")
close_yard()
open_yard()
expect(not sees("Lane 1/Reward 1") and sees("Lane 1/Reward 2"), "only what is left shows again")
step("Lane 1/Reward 2")
expect(count("Nails") == 1 and count("Axe") == 1, "each reward has come once")
wait(1.5)
expect_equal(text("Lane 1/Box 1"), "x4", "the next load")
close_yard()

-- A full hold, called back for gems, and unloaded in two swipes
local goods = {"Wheat", "Egg", "Corn", "Milk", "Bread", "Carrot"}
for _, item in ipairs(goods) do set_count(item, 2) end
script("salesRequest({'" .. table.concat(goods, "', '") .. "'})")
open_yard()
screenshot("trucks-six-boxes.png")
load_all("Lane 1", #goods)
wait(4)
local first_price = tonumber(text("Lane 1/Speed Up/_priceText"))
advance(4 / 60)
wait(1.5)
local gems, price = count("Boost"), tonumber(text("Lane 1/Speed Up/_priceText"))
expect(price < first_price, "the price falls while the window stays open")
step("Lane 1/Speed Up")
tap("UIWindowSpeedupConfirm/_yesButton")
wait(0.7)
screenshot("trucks-arriving.png")
wait(1)
expect_equal(count("Boost"), gems - price, "the gems that are left")
screenshot("trucks-six-rewards.png")
local bricks = count("Bricks")
drag(middle("Lane 1/Reward 1"), middle("Lane 1/Reward 3"), 0.4)
drag(middle("Lane 1/Reward 6"), middle("Lane 1/Reward 4"), 0.4)
expect_equal(count("Bricks"), bricks + 6, "the bricks after two swipes")
wait(2)
close_yard()

-- The second truck can be loaded as soon as it is bought.
reach_level(9)
wait(3)
open_yard()
local coins = count("Coin")
price = tonumber((text("Lane 2/Buy"):gsub("%D", "")))
screenshot("trucks-for-sale.png")
step("Lane 2/Buy")
step("UIWindowResourcesBuy/_yesButton")
wait(1.5)
expect_equal(count("Coin"), coins - price, "the coins that are left")
step("Lane 2/Box 1")
expect(sees("Fill"), "its boxes answer")
close_yard()

-- A trip of an hour, which a video shortens by half of one
local function send_wheat()
    set_count("Wheat", 2)
    script("salesRequest({'Wheat'})")
    open_yard()
    load_all("Lane 1", 1)
    wait(4)
end
send_wheat()
advance(1)
wait(3)
expect(sees("Lane 1/Reward 1"), "it has come back before the player's eyes")
step("Lane 1/Reward 1")
close_yard()
send_wheat()
local function minutes_left()
    local left, right, unit = between_flips("Lane 1"):match("(%d+):(%d+) (%a+)")
    return unit == "h" and left * 60 + right or tonumber(left)
end
local before = minutes_left()
tap("Lane 1/Video")
wait(6.1)
expect(not sees("Lane 1/Speed Up"), "the old price has gone")
screenshot("trucks-video.png")
wait(2)
expect_near(minutes_left(), before - 30, 1, "the minutes after the video")
expect(sees("Lane 1/Speed Up"), "the new price has come")
close_yard()

for _, language in ipairs{"German", "Russian"} do
    key("F1")
    step(language)
    open_yard()
    step("Lane 2/Box 1")
    screenshot("trucks-" .. language:lower() .. ".png")
    close_yard()
end
