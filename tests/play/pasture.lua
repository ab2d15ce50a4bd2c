-- The hens: collect their eggs, see them fed, skip a wait, buy more, give one a finer breed, and change their keeper.
local henhouse = objects("Henhouse")[1]

local function open_henhouse()
    look_at(218.5, 203.5)
    wait(0.3)
    step(ground(216.8, 204.6), 1)
    expect(sees("UIOrbWorkerPanel"), "the henhouse is open")
end

-- With the window open, animals are touched through the sheet that lies over the farm.
local function hen(number) return middle("Hen " .. number) end
local function egg_of(number) return "Hen " .. number .. " Orb/_dropReadyButton" end

-- Collecting: by the egg, and by the basket
local eggs = count("Egg")
wait(2)
sounds()
open_henhouse()
expect(heard("hen") > 0, "the hens greet the player")
screenshot("pasture-ready.png")
expect(ground(stands(henhouse))[2] < select(2, area("Drop Panel")), "the basket's board leaves all of the pen in view")
tap(egg_of(1))
expect_equal(count("Egg"), eggs + 1, "one egg is taken")
expect(heard("resource_flying") > 0, "and is heard")
wait(0.4)
screenshot("pasture-collected.png")
drag("_dropCollector", hen(2))
expect_equal(count("Egg"), eggs + 2, "the basket takes the next")
wait(0.5)
drag("_dropCollector", hen(2))
expect(says("Menu_nothing_to_collect_message"), "and says that she has no other")
screenshot("pasture-nothing.png")
press("_dropCollector")
move(hen(2), 0.4)
move(hen(3), 0.4)
release()
expect_equal(count("Egg"), eggs + 3, "the basket takes the others")
wait(0.5)
expect(not sees("_dropCollector"), "and goes with the last")

-- The keeper feeds them, and a tap on one tells how long it takes
local keeper, fed = worker_at(henhouse), false
for _ = 1, 40 do
    wait(0.25)
    fed = worker_shows(keeper):find("^feed")
    if fed then break end
end
expect(fed, "the keeper throws grain")
expect_equal(animal_shows(henhouse, 1), "hen_01 eat", "and the hens peck")
screenshot("pasture-feeding.png")
step(hen(2), 0.5)
screenshot("pasture-timer.png")
local gems = count("Boost")
step("Hen 2 Orb/_speedUpButton", 0.6)
screenshot("pasture-confirm.png")
step("UIWindowSpeedupConfirm/_yesButton", 0.6)
expect_equal(count("Egg"), eggs + 4, "the egg that was paid for")
expect(count("Boost") < gems, "has cost gems")
expect(sees("_speedUpButton"), "the next hen offers the same")
step({0.1, 0.5}, 0.5)
expect(not sees("_speedUpButton") and sees("UIOrbWorkerPanel"), "a tap beside her timer puts only that away")
step({0.1, 0.5}, 1)
expect(not sees("UIOrbWorkerPanel"), "the next one closes the window")

-- A full storage loses nothing
advance(1)
wait(1)
screenshot("pasture-closed.png")
local space = count("InventorySpace")
set_count("InventorySpace", 1)
open_henhouse()
step(hen(1), 0.3)
expect_equal(count("Egg"), eggs + 4, "no egg fits")
expect(says("Menu_storage_is_full_message"), "and the player is told")
set_count("InventorySpace", space)
restart()

-- More hens
reach_level(11)
set_count("Coin", 20000)
restart()
open_henhouse()
for number = 4, 6 do
    local coins = count("Coin")
    step("AnimalBuyButton", 0.6)
    if number == 4 then screenshot("pasture-buy.png") end
    step("UIWindowResourcesBuy/_yesButton", 2)
    expect(count("Coin") < coins and sees(egg_of(number)), "a bought hen lands with her first egg")
end
screenshot("pasture-full.png")

-- A finer breed
local coins = count("Coin")
step("AnimalBuyButton", 0.6)
expect(sees("Ginger hen") and sees("Ready 15% sooner"), "the popup says what the upgrade brings")
screenshot("pasture-upgrade.png")
local price = tonumber(text("UIWindowPastureUpgrade/_costCaption"))
step("UIWindowPastureUpgrade/_yesButton", 1.1)
screenshot("pasture-upgraded.png")
expect_equal(count("Coin"), coins - price, "its price")
expect_equal(animal_shows(henhouse, 1), "hen_02 ready", "the first hen has changed her coat")
expect_equal(animal_shows(henhouse, 2), "hen_01 ready", "the second not yet")
wait(1.5)

-- Another keeper
step("UIOrbWorkerPanel/_changeButton", 0.6)
screenshot("pasture-workers.png")
local newcomer = "Card of worker 0"
step(newcomer, 0.3)
step(newcomer .. "/_workerAssignButton", 0.4)
screenshot("pasture-flight.png")
expect_equal(worker_at(henhouse), 0, "the farmer has taken over")
wait(2.5)
expect(not sees("_workersPanel"), "the panel closes by itself")

-- Without one the hens sleep, and the window opens with the panel
press("_dropCollector")
for number = 1, 6 do move(hen(number), 0.2) end
release()
wait(1)
step("UIOrbWorkerPanel/_changeButton", 0.6)
step(newcomer .. "/_assignedButton", 3)
expect_equal(worker_at(henhouse), nil, "taken off")
expect_equal(animal_shows(henhouse, 2), "hen_01 sleep", "nobody feeds her")
screenshot("pasture-asleep.png")
restart()
open_henhouse()
expect_equal(animal_shows(henhouse, 1), "hen_02 sleep", "the coat is saved")
expect(sees("_workersPanel") and not sees("_panelCloseButton"), "somebody must be chosen")
step("Card of worker 2", 0.3)
screenshot("pasture-locked.png")
tap("Card of worker 2/_workerAssignButton")
expect_equal(worker_at(henhouse), nil, "the cook stays in the kitchen while others are free")
tap("Card of worker 1/_workerAssignButton")
expect_equal(worker_at(henhouse), 1, "the herder, who suits best, was selected already")
wait(3)
step("UIWindowPasture/_closeButton", 1)
expect_workers_in_order()

-- The other animals, and from one pasture straight to the next
local function middle_of(pasture)
    local x, z = stands(pasture)
    return x + 2, z + 2
end
local cowshed, apiary = put("Cowshed"), put("Apiary")
assign(add_worker(), cowshed)
assign(add_worker(), apiary)
look_at(middle_of(cowshed))
wait(1)
step(ground(middle_of(cowshed)), 1.5)
screenshot("pasture-cows.png")
expect(select(2, area("UIOrbWorkerPanel/_buildingCaption")) > select(4, area("_coinsCountPanel")),
       "over a large pasture, too, the panel is clear of the counters")
look_at(middle_of(apiary))
wait(0.3)
local honey = count("Honey")
tap("Bee 1 Orb/_dropReadyButton")
expect_equal(count("Honey"), honey + 1, "any pasture gives its product while one is open")
local x, z = middle_of(apiary)
step(ground(x - 1.7, z - 1.7), 2.5)
expect_equal(text("UIOrbWorkerPanel/_buildingCaption"), "Bee garden", "a tap on another pasture turns to it")
expect_equal(animal_shows(apiary, 1), "bee_01 eat with a swarm", "small bees fly out for the one that was fed")
expect_equal(animal_shows(apiary, 2), "bee_01 ready", "the other has no more work for hers")
key("F1")
step("Next coat", 0.5)
expect_equal(animal_shows(apiary, 1), "bee_02 eat with a swarm", "a developer can look at every coat")
screenshot("pasture-bees.png")

-- From near, each animal that eats shows for how long, also where two fingers have gone as near as it goes
close_everything()
for _ = 1, 6 do pinch({0.5, 0.5}, 0.1, 0.8) end
collect_all(henhouse)
look_at(middle_of(henhouse))
wait(8)
screenshot("pasture-from-near.png")
expect(sees("UIOrbZoomInTimer"), "the hens' clocks")
