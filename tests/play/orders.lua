-- The neighbours' orders: delivered, bought up, removed and waited for; and the gift for a run of them.

local function step(thing)
    tap(thing)
    wait(0.8)
end

local function is_open() return sees("UIWindowRequestList") end

--- What the selected order asks for, by item.
local function needs()
    local goods = {}
    for _, thing in ipairs(things()) do
        local needed = thing.touchable and sees("_itemHolder/" .. thing.name .. "/_countCaption") and
                       text("_itemHolder/" .. thing.name):match("^%d+/(%d+)$")
        if needed and pcall(count, thing.name) then goods[thing.name] = tonumber(needed) end
    end
    return goods
end

local function stock_up()
    for item, needed in pairs(needs()) do set_count(item, needed) end
end

local function settle()
    wait(4)
    while sees("_buttonGet") or sees("_buttonOk") do
        step(sees("_buttonGet") and "_buttonGet" or "_buttonOk")
        wait(2)
    end
end

local function deliver()
    step("_buttonRequests")
    stock_up()
    tap("_acceptButton")
    settle()
end

wait(1)
put("House_01_small")
set_count("Boost", 100)

-- One is short: the cell says so, and where it comes from.
set_count("EggBoiled", 2)
step("_buttonRequests")
expect_equal(text("_itemHolder"), "2/3", "what the first order needs")
expect(not sees("Order 1/_completionMark") and not sees("Order 2"), "one order, which cannot be delivered")
step("_itemHolder/EggBoiled")
expect(sees("_findButton"), "the goods can be looked for")
screenshot("orders-first.png")
local coins, pay, gems = count("Coin"), tonumber(text("_rewardHolder"):match("^%d+")), count("Boost")

step("_acceptButton")
step("UIWindowResourcesBuy/_closeButton")
expect(is_open() and count("EggBoiled") == 2 and count("Coin") == coins, "without buying nothing happens")

step("_acceptButton")
local price = tonumber(text("_costCaption"))
screenshot("orders-buy.png")
tap("UIWindowResourcesBuy/_yesButton")
wait(0.3)
expect_equal(count("EggBoiled"), 0, "the eggs after delivering")
expect_equal(count("Boost"), gems - price, "the gems")
expect_equal(count("Coin"), coins + pay, "the coins")
wait(1.2)
expect(not is_open(), "the board closes by itself")
settle()

-- The orb calls, and a second tap doesn't deliver the order that follows.
reach_level(4)
settle()
set_count("EggBoiled", 1)
local x, y = stands("post_new")
look_at(x + 1, y + 1)
wait(1)
expect_equal(text("RequestsNotify"), "1", "the button's badge")
screenshot("orders-call.png")
step("UIOrbOrderBoard/_iconCheck")
expect(sees("Order 1/_completionMark"), "the order is marked")
script("putAll()")
set_count("InventorySpace", 100000)
tap("_acceptButton")
wait(0.35)
screenshot("orders-delivered.png")
expect(sees("Order 1/_completionMark"), "the next order could be delivered too")
tap("_acceptButton")
expect_equal(text("UIWindowRequestList/_progressBar"), "2/5", "deliveries after two taps")
wait(2.8)
expect(sees("Parcel"), "a parcel rises from the board")
screenshot("orders-parcel.png")
wait(30)
expect(not sees("Parcel"), "and arrives")
script("clearStorage()")

-- A removed order leaves its place waiting, while the board is open and while the game is closed.
step("_buttonRequests")
step("Order 2")
step("_removeButton")
expect(sees("Order 2/_timerText") and sees("_acceptButton"), "the place waits, and another order is selected")
screenshot("orders-waiting.png")
restart()
wait(1)
step("_buttonRequests")
step("Order 2/_timerText")
expect(not sees("_acceptButton"), "a place that waits has nothing to deliver")
advance(0.1)
wait(1.5)
expect(sees("Order 2/_stickersParent") and sees("_acceptButton"), "the next order comes, and is shown in full")

step("_removeButton")
gems, price = count("Boost"), tonumber(text("Order 2/_speedupButton"))
step("Order 2/_speedupButton")
step("Finish")
expect(sees("Order 2/_stickersParent") and count("Boost") == gems - price, "gems end the wait")

-- The gift is shown at any time, and given once.
step("_tooltipButton")
expect(is_open() and sees("_rewardTooltip"), "too early it is only shown")
screenshot("orders-gift-inside.png")
step("_closeButton")
for _ = 3, 5 do deliver() end
step("_buttonRequests")
expect_equal(text("UIWindowRequestList/_progressBar"), "5/5", "the run")
screenshot("orders-gift.png")
step("_tooltipButton")
wait(1)
expect(not is_open() and sees("UILootBoxReward"), "the gift's box comes")
restart()
wait(1)
step("_buttonRequests")
expect(text("UIWindowRequestList/_progressBar"):find("^0/"), "a new run begins")
