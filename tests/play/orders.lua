-- The neighbours' orders: delivered, bought up, removed and waited for; and the gift for a run of them.

local function is_open() return sees("UIWindowRequestList") end

local function settle()
    wait(4)
    while sees("_buttonGet") or sees("_buttonOk") do
        step(sees("_buttonGet") and "_buttonGet" or "_buttonOk")
        wait(2)
    end
end

local function deliver()
    script("putAll()")
    step("_buttonRequests")
    tap("_acceptButton")
    settle()
end

wait(1)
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
step("UIWindowResourcesBuy/_yesButton", 0.3)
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
set_count("InventorySpace", 5000)
step("_acceptButton", 0.35)
screenshot("orders-delivered.png")
expect(sees("Order 1/_completionMark"), "the next order could be delivered too")
tap("_acceptButton")
expect_equal(text("UIWindowRequestList/_progressBar"), "2/5", "deliveries after two taps")
wait(2.2)
expect(parcel_flies(), "a parcel rises from the board")
screenshot("orders-parcel.png")
wait(30)
expect(not parcel_flies(), "and arrives")
script("clearStorage()")

-- A removed order leaves its place waiting, while the board is open and while the game is closed.
step("_buttonRequests")
step("Order 2")
for _, good in ipairs{"Wheat", "Corn", "Egg", "EggBoiled", "Flour", "Bread", "Milk"} do set_count(good, 99) end
step("_removeButton")
screenshot("orders-sure.png")
step("UIPopupWaringConfirm/_cancelButton")
expect(sees("Order 2/_completionMark"), "one that could be delivered is not thrown away by one tap")
script("clearStorage()")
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
step("Speed up")
expect(sees("Order 2/_stickersParent") and count("Boost") == gems - price, "gems end the wait")

-- The gift is shown at any time, and given once.
step("_tooltipButton")
expect(is_open() and sees("_rewardTooltip"), "too early it is only shown")
screenshot("orders-gift-inside.png")
step("_closeButton")
for _ = 3, 5 do deliver() end
expect_equal(text("UIWindowRequestList/_progressBar"), "5/5", "the run is over, and the board stays open for its gift")
screenshot("orders-gift.png")
step("_tooltipButton")
wait(1)
expect(not is_open() and sees("UILootBoxReward"), "the gift's box comes")
restart()
wait(1)
step("_buttonRequests")
expect(text("UIWindowRequestList/_progressBar"):find("^0/"), "a new run begins")

-- What was bought for one order goes to no other.
script("clearStorage()")
pin_order(1, {"Bread"})
wait(0.5)
step("Order 1")
step("_acceptButton")
pin_order(1, {"Bread"})
step("UIWindowResourcesBuy/_yesButton")
expect(is_open() and count("Bread") == 2, "the order that took its place is not delivered unasked")

-- Without a video its order cannot be taken, and one that was never shown makes way.
videos("has nothing")
pin_video(1, "Boost")
wait(0.5)
step("_acceptButton")
expect(sees("No connection") and sees("Order 1/_adGroup"), "the player is told, and the order stays")
screenshot("orders-video.png")
step("_closeButton")
pin_video(2, "Boost")
step("_buttonRequests")
expect(sees("Order 2/_stickersParent"), "an ordinary order hangs there instead")

-- One that has just taken a delivered order's place was never shown, either.
step("_closeButton")
reach_level(6)
settle()
repeat
    pin_order(4, {"Bread"})
    set_count("Bread", 2)
    set_count("Experience", 0)  -- so that no new level comes between
    step("_buttonRequests")
    step("Order 4")
    videos("plays")
    step("_acceptButton", 0.1)
    local is_video = sees("Order 4/_adGroup")
    videos("has nothing")
    settle()
    -- After the fifth of a run the board stays open for its gift.
    if is_open() then step("_closeButton") end
until is_video
step("_buttonRequests")
expect(sees("Order 4/_stickersParent"), "an ordinary order hangs there, too")
