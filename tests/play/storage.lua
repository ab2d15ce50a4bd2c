-- The storage: sell half a stack, run out of room, and enlarge it by buying the planks that are missing.
local function open_storage()
    step("_buttonStorage", 0.6)
end

local function amount() return text("SaleWindow/_itemsCount") end

script("clearStorage()")
set_count("InventorySpace", 60)
open_storage()
expect(sees("_emptyNote"), "an empty storage says what it is for")
screenshot("storage-empty.png")
expect(sees("UIHUD/_coinsCountPanel"), "coins and gems stay in view where they are spent")
step("_closeButton", 0.6)

for item, held in pairs({Wheat = 14, Egg = 10, Milk = 9, Bread = 5, Corn = 4, Flour = 3, Carrot = 2, Bricks = 1, Nails = 1}) do
    set_count(item, held)
end
open_storage()
expect_equal(text("_inventoryFillProgressBar/_textCaption"), "49/60", "how full it is")

-- Selling
local egg = middle("Shelves/10")
step(egg, 0.5)
expect_equal(text("SaleWindow/_titleText"), "Egg", "what is offered")
expect_equal(amount(), "x5", "half the stack")
screenshot("storage-sale.png")
tap("_reduceButton")
expect_equal(amount(), "x4", "after minus")
hold("_increaseButton", 2)
expect_equal(amount(), "x10", "holding plus stops at the stock")
for _ = 1, 5 do tap("_reduceButton") end

local coins, price = count("Coin"), tonumber(text("_itemPrice"))
step("_saleButton", 0.9)
screenshot("storage-sold.png")
wait(1)
expect_equal(text("_coinsCountPanel/_countText"), tostring(coins + price), "the counter above the window")
wait(2)
expect_equal(count("Egg"), 5, "the eggs that are left")
expect_equal(count("Coin"), coins + price, "the coins after the sale")
expect(not sees("_saleButton"), "the bubble has gone")

step(egg, 0.5)
expect_equal(text("SaleWindow/_titleText"), "Egg", "the smaller stack has kept its place")
hold("_increaseButton", 1)
step("_saleButton", 2)
step(egg, 0.5)
expect_equal(text("SaleWindow/_titleText"), "Milk", "the next has moved up to where the last egg was")
step("_closeButton", 1.5)

-- Running out of room
bring_in("Wheat", 21)
tap({0.5, 0.3})
bring_in("Wheat", 1)
wait(0.4)
expect(says("Menu_storage_is_full_message"), "a full storage says so")
expect_equal(count("Wheat"), 35, "the wheat that fitted")
screenshot("storage-full.png")
script("playConv('Chapter1/Chapter1_milestone_dialogue_1')")
wait(0.6)
screenshot("storage-conversation.png")  -- fails if the upper frame covers half of the bar
step("_skipButton", 1.5)
bring_in("Wheat", 1)
wait(0.6)
screenshot("storage-offer.png")
step("Later", 0.6)

-- Enlarging
open_storage()
expect(not sees("_saleButton"), "no bubble is left from the last time")
step("_upgradeButton", 0.6)
screenshot("storage-upgrade.png")
local gems = count("Boost")
step("UIWindowResourcesSpendBuild/_yesButton", 0.6)
screenshot("storage-missing.png")
step("UIWindowResourcesBuy/_yesButton", 1.5)
expect(count("Boost") < gems, "the planks have cost gems")
expect_equal(text("_inventoryFillProgressBar/_textCaption"), "58/85", "larger, and without the bricks and nails")
expect_equal(count("Planks"), 0, "the planks are built in")

restart()
expect_equal(count("InventorySpace"), 85, "the room after a restart")
script("putAll() showInventoryUpgrade()")
wait(0.6)
step("Enlarge", 0.6)
sounds()
step("UIWindowResourcesSpendBuild/_yesButton", 0.6)
expect(count("InventorySpace") > 85 and not sees("Later"), "the offer leads to a larger storage, and is gone")
expect_equal(select(2, sounds():gsub("building_unwrap", "")), 1, "the hammering is heard once")

key("F1")
tap("German")
open_storage()
step({0.75, 0.62}, 0.5)
screenshot("storage-german.png")
wheel({0.3, 0.4}, -3)
wait(0.6)
expect(not sees("_saleButton"), "scrolling takes the bubble away")
step("_closeButton", 0.6)

-- The largest storage
key("F1")
tap("English")
for _, item in ipairs{"Planks", "Bricks", "Nails"} do set_count(item, 1000) end
open_storage()
while sees("Enlarge") do
    step("_upgradeButton", 0.4)
    step("UIWindowResourcesSpendBuild/_yesButton", 0.4)
end
script("showInventoryUpgrade()")
wait(0.6)
step("Enlarge", 0.4)
expect(says("Menu_inventory_upgrade_max_level_hint") and not sees("UIWindowResourcesSpendBuild"), "no price is asked for nothing")
