-- What is open follows what changes behind it: goods and gems that come, time that passes, a hero who is free again.

prepare("level-8")
wait(1)

-- Whether something in that part of the screen is written in red.
local function has_red(thing)
    local left, top, right, bottom = area(thing)
    for across = 0, 60 do
        for down = 0, 12 do
            local red, green = color{left + (right - left) * across / 60, top + (bottom - top) * down / 12}
            if red > 0.6 and green < 0.35 then return true end
        end
    end
    return false
end

-- A pack from the bank may bring some of what is missing. Once it has brought all, the price is paid.
set_count("Planks", 1)
set_count("Nails", 0)
devkey("Small cost")
step("UIWindowResourcesSpendBuild/_yesButton")
expect_equal(text("_costCaption"), "16", "the price of two planks and two nails")
set_count("Nails", 2)
wait(0.2)
expect_equal(text("_costCaption"), "8", "the price once there are nails")
set_count("Planks", 3)
wait(1)
expect(on_top() == "" and count("Planks") == 0, "the popups have closed, and the price is paid")

-- The coins for a training
set_count("Coin", 0)
step("_buttonWorkers")
expect(not sees("_canLevel"), "nobody can be trained without coins")
set_count("Coin", 5000)
wait(0.2)
expect(sees("_canLevel"), "now somebody can")
set_count("Coin", 0)
steps("_workerInfo", "Train")
expect(has_red("_priceParentObject"), "the training is too dear")
set_count("Coin", 5000)
wait(0.2)
expect(not has_red("_priceParentObject"), "it no longer is")
screenshot("changes-training.png")
close_everything()
wait(1)

-- The gems for skipping a wait, until it is over
local trees = {}
for number = 1, 5 do trees[number] = put("Trash_Tree") end
set_count("Axe", 5)
set_count("Boost", 0)
local function visit(tree)
    local x, y = stands(tree)
    look_at(x + 1, y + 1)
    wait(0.5)
    step(object(tree), 1.2)
end
local function send_scarlett(tree)
    visit(tree)
    steps("Hero Scarlett", "Hero Scarlett/_beginButton")
end
send_scarlett(trees[1])
visit(trees[1])
step("_buttonConfirmSpeedup")
expect_equal(text("_amount"), "2", "the gems that are missing")
set_count("Boost", 1)
wait(1.2)
expect_equal(text("_amount"), "1", "the gems that are missing once there is one")
screenshot("changes-gems.png")
advance(0.1)
wait(1.2)
expect(not sees("UiPopupCurrencyPurchase"), "nobody buys gems for a job that is done")

-- A hero who finishes a job while the player looks for one
for number = 2, 4 do send_scarlett(trees[number]) end
visit(trees[5])
expect(sees("Hero Scarlett/Unavailable"), "she has enough to do")
advance(0.1)
wait(1.5)
expect(sees("Hero Scarlett") and not sees("Hero Scarlett/Unavailable"), "she has time again")
steps("UIContextMenuHeroes/_closeButton")

-- A video that is gone
step("_buttonRequests")
pin_video(1, "Planks")
wait(1.2)
expect(sees("Order 1/_completionMark"), "the video can be watched")
videos("has nothing")
wait(1.2)
expect(not sees("Order 1/_completionMark"), "it can't any more")
step("UIWindowRequestList/_closeButton")

-- A truck at its level
step("_buttonSales", 2)
expect(not sees("Lane 2/Buy"), "the second truck isn't for sale")
reach_level(9)
wait(0.5)
expect(sees("Lane 2/Buy"), "at level 9 it is")
screenshot("changes-trucks.png")
close_everything()
wait(1)

-- Goods that still fly as a window opens
earn("Wheat", 1)
wait(0.3)
expect(sees("_inventoryBar/_textCaption"), "the storage shows what is coming")
step("_buttonStorage")
screenshot("changes-storage.png")
expect(not sees("_inventoryBar/_textCaption"), "the bar leaves the title free")
close_everything()

-- The piggy bank, until its offer is over
make_offers()
close_for(3)
wait(6)
expect(sees("UIWindowPiggyBank"), "it opens by itself")
advance(5 * 24)
wait(2)
expect(not sees("UIWindowPiggyBank"), "nobody buys what is no longer sold")
