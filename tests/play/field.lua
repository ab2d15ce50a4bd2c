-- The field, by taps and drags: choose a worker, sow, watch it grow, skip the time, harvest, and buy a cell.
local X, Z = 222, 198
local field = put("Field", X, Z)
look_at(X + 1.5, Z + 1.5)
wait(1)

local function cell(x, z) return ground(X + x + 0.5, Z + z + 0.5) end

local function open()
    step(cell(2, 2), 1.5)
end

local function close()
    step({0.03, 0.3}, 0.6)
    expect(not sees("_seedPanel") and not sees("Drop Panel"), "a tap beside the field closes its window")
end

-- From a place across all cells that the field has at first, quickly.
local function sweep(from, picture)
    press(from)
    for _, to in ipairs({cell(0, 0), cell(1, 0), cell(1, 1), cell(0, 1)}) do move(to, 0.15) end
    if picture then screenshot(picture) end
    release()
    wait(0.4)
end

-- Nobody works here yet.
open()
screenshot("field-no-worker.png")
step("Card of worker 0/_workerAssignButton", 3)
expect(worker_at(field), "the chosen worker has taken the field")
screenshot("field-open.png")
expect(select(2, area("UIOrbWorkerPanel")) > select(4, area("_coinsCountPanel")), "his panel is clear of the counters")

-- The cross of the workers' tray stands beside the field.
step("UIOrbWorkerPanel/_changeButton")
local cross = middle("_panelCloseButton")
tap(cross)
wait(0.25)
step(cross)
expect(sees("_seedPanel") and not sees("_panelCloseButton"), "a double tap there closes only the tray")

-- Sowing
sounds()
sweep("Recipe_Wheat/_icon", "field-sowing.png")
expect_equal(heard("plant"), 4, "each cell is sown once, and is heard")
screenshot("field-sown.png")

-- Skipping the time
step(cell(0, 0), 0.4)
screenshot("field-timer.png")
local wheat, gems = count("Wheat"), count("Boost")
step("_speedUpButton", 0.6)
step("_yesButton")
expect_equal(count("Wheat"), wheat + 1, "the crop comes at once")
expect(count("Boost") < gems, "for gems")
expect(sees("_speedUpButton"), "the next cell offers the same")
step({0.03, 0.3}, 0.3)
expect(sees("_seedPanel") and not sees("_speedUpButton"), "a tap beside closes the timer, and only that")

-- The same by taps
sounds()
step("Recipe_Wheat/_icon", 0.4)
step("_startRecipe", 0.4)
expect_equal(heard("plant"), 1, "the free cell is sown")
close()

-- Growing
for stage = 2, 3 do
    wait(8)
    screenshot("field-stage-" .. stage .. ".png")
end
wait(25)
screenshot("field-ripe.png")

-- Harvesting
open()
screenshot("field-basket.png")
step(cell(0, 0), 0.3)
expect_equal(count("Wheat"), wheat + 2, "a tap takes one cell")

-- A full storage refuses, and nothing is lost.
local space = count("InventorySpace")
set_count("InventorySpace", 1)
sweep("_dropCollector")
expect_equal(count("Wheat"), wheat + 2, "the basket takes nothing")
expect(says("Menu_storage_is_full_message"), "and says why")
screenshot("field-full.png")
step(cell(0, 1), 0.6)
expect(sees("UIWindowInventoryUpgradeOffer"), "the second refusal offers more room")
step("Later", 0.6)
set_count("InventorySpace", space)
sweep("_dropCollector", "field-harvesting.png")
expect_equal(count("Wheat"), wheat + 5, "the basket takes the rest, whichever was tapped before")
expect(sees("_seedPanel"), "then the seeds are back")

-- Any locked cell sells the next one.
set_count("Coin", 1000)
step(cell(2, 2), 0.6)
screenshot("field-buy.png")
step("_yesButton", 1)
expect(count("Coin") < 1000, "the cell is paid for")
expect(sees("_coinsCountPanel"), "the counters are back after the popup")
screenshot("field-bought.png")

-- A bed that was bought holds up no sweep. One that was tapped gets its seeds across all others, once.
sounds()
drag("Recipe_Wheat/_icon", cell(0, 0))
expect_equal(heard("plant"), 1, "a sweep that misses the new cell")
step(cell(2, 0), 0.4)
sweep("Recipe_Wheat/_icon")
expect_equal(heard("plant"), 0, "a sweep that misses the marked cell")
expect(says("Field_marked_cell_missed"), "and says so")
screenshot("field-marked-missed.png")
wait(2)
sweep("Recipe_Wheat/_icon")
expect_equal(heard("plant"), 3, "the next one sows whatever it crosses")
step(cell(2, 0), 0.4)
press("Recipe_Wheat/_icon")
for _, to in ipairs({cell(1, 0), cell(2, 0)}) do move(to, 0.15) end
release()
expect_equal(heard("plant"), 1, "the marked cell is sown")
sweep("Recipe_Wheat/_icon")
expect(says("Field_no_empty_cell_crossed"), "a sweep over sown cells says why it does nothing")
screenshot("field-nothing-empty.png")
close()

-- The row of seeds grows with a level that is reached while it shows.
open()
reach_level(2)
wait(0.5)
expect(select(3, area("Recipe_Carrot")) < select(3, area("_seedPanel")), "the new card is on the board")
wait(35)
expect(sees("_dropCollector"), "the basket comes as soon as a crop is ripe")
close()

-- It has grown while the game was closed, and a bare finger harvests it.
restart()
advance(1)
wait(1)
look_at(X - 4, Z - 4)
wait(1)
step(cell(2, 2), 0.2)
press("_dropCollector")
wait(1)
release()
wait(1)
expect(select(2, area("UIOrbWorkerPanel")) > select(4, area("_coinsCountPanel")),
    "the field comes clear of the counters also where the basket was gripped at once")
wheat = count("Wheat")
press(cell(2, 0))
for _, to in ipairs({cell(0, 0), cell(0, 1), cell(1, 1)}) do move(to, 0.02) end
release()
expect_equal(count("Wheat"), wheat + 5, "however quick it is")
close()

-- Seeds also fall on a neighbouring field, which is turned, and a tap there turns the window to it.
reach_level(14)
wait(1)
local other = put("Field", X, Z + 3, true)
assign(add_worker(), other)
for _, crop in ipairs({"Sunflower", "Tomato", "Corn"}) do sow(other, "Recipe_" .. crop) end
for _, crop in ipairs({"Carrot", "Potato", "Strawberry", "Blueberry"}) do sow(field, "Recipe_" .. crop) end
open()
screenshot("field-all-seeds.png")
sounds()
drag("Recipe_Wheat/_icon", cell(1, 4))
expect_equal(heard("plant"), 1, "the other field's free cell")
step(cell(0, 3), 1.5)
expect_near(middle("UIOrbWorkerPanel")[1], cell(1, 4)[1], 0.01, "the panel hangs over the other field")
tap({0.03, 0.3})
close()
look_at(X + 1.5, Z + 3)
wheel({0.5, 0.5}, 20)
wait(1.5)
screenshot("field-near-young.png")
advance(3)
wait(1.5)
screenshot("field-near-ripe.png")

-- A field is carried with its crops, and its worker goes on at the new place.
wheel({0.5, 0.5}, -8)
wait(1)
collect_all(field)
sow(field, "Recipe_Wheat")
wait(2)
hold(cell(2, 2), 1.1)
wait(0.5)
drag(cell(2, 2), cell(2, 1))
step("Accept", 0.5)
expect_equal(select(2, stands(field)), Z - 1, "where the field stands")
wait(35)
expect_equal(ready(field), 1, "what the worker has harvested there")
expect_workers_in_order()

-- The first seed of a long row comes out however flat the stroke, for the row cannot scroll that way.
look_at(X + 1.5, Z + 0.5)
wait(1)
step(cell(1, 0), 1.5)
step(cell(1, 0), 0.4)
sounds()
press("Recipe_Wheat/_icon")
move({0.4, middle("Recipe_Wheat/_icon")[2]}, 0.2)
move(cell(1, 0), 0.2)
release()
expect_equal(heard("plant"), 1, "what a flat stroke sows")

-- From the field to the hens and back
step(ground(220.3, 203), 1.5)
expect(sees("UIWindowPasture") and not sees("UIWindowField"), "a tap on a pasture changes the window")
step(cell(0, 0), 1.5)
expect(sees("UIWindowField") and not sees("UIWindowPasture"), "and so does one on a field")
