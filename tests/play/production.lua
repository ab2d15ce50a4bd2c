-- The whole chain by taps and drags: wheat and eggs, flour, and bread in the storage. Most of it is about the factories;
-- field.lua and pasture.lua look closer at their own.

local function enter(building)
    local x, y = stands(building)
    look_at(x + 1.5, y + 1.5)
    wait(0.1)
    step(object(building))
end

local function close()
    step("UIWindowMix/_closeButton")
end

local function drop(recipe)
    drag(recipe .. "/_icon", middle("CurrentTask"), 0.2)
    wait(0.7)
end

local function seconds(thing)
    local caption = text(thing)
    return (caption:match("(%d+) min") or 0) * 60 + (caption:match("(%d+) s") or 0)
end

local function swipe()
    swipe_table()
    wait(0.2)
end

prepare("level-8")
local field = put("Field", 222, 198)
local mill, bakery = put("Windmill"), put("Bakery")
for _, building in ipairs{field, mill, bakery} do assign(add_worker("Farmer"), building) end
for item, amount in pairs{Wheat = 16, Flour = 0, Egg = 0, Bread = 0} do set_count(item, amount) end

-- The field: seeds and then the basket are swept over its four cells.
local function sweep(tool)
    look_at(223.5, 199.5)
    wait(0.3)
    step(ground(222.5, 198.5), 1.5)
    press(tool)
    for _, cell in ipairs{{0, 0}, {1, 0}, {1, 1}, {0, 1}} do move(ground(222.5 + cell[1], 198.5 + cell[2]), 0.15) end
    release()
    wait(0.4)
    step{0.03, 0.3}
end
sweep("Recipe_Wheat/_icon")
expect(sees("Orb of Field/_working"), "the farm shows that wheat grows")
advance(0.1)
wait(1)
expect_equal(text("Orb of Field"), "4", "what the field has ready")
sweep("_dropCollector")
expect_equal(count("Wheat"), 20, "the wheat after the harvest")

-- The hens have laid meanwhile, and one that gives her egg is fed again.
look_at(stands("Henhouse"))
wait(0.3)
step("Orb of Henhouse/_button")
wait(0.8)
local experience = text("_experienceCountPanel/_countText")
step("Hen 1 Orb/_dropReadyButton", 0.3)
expect_equal(count("Egg"), 1, "the eggs in the storage")
expect_equal(text("_experienceCountPanel/_countText"), experience, "the counter while the star is on its way")
wait(2)
expect(text("_experienceCountPanel/_countText") ~= experience, "the counter rises as the star lands")
step{0.1, 0.5}

-- The mill. A held recipe tells about itself, a tapped one can be started, and a dragged one shows where it will go.
enter(mill)
expect(sees("_boostCountPanel"), "the gems for a queue place stay in sight")
press("Recipe_Flour/_icon")
wait(0.6)
expect(text("productionInfo"):find("20/2"), "the peek shows the ingredients")
expect_near(select(4, area("productionInfo/_bubble")), select(2, area("Recipe_Flour/_icon")), 0.05,
            "where the first peek ends, above its recipe")
expect(not sees("_startRecipe"), "a peek starts nothing")
release()
expect(not sees("productionInfo"), "the peek ends with the touch")
step("Recipe_Flour/_icon")
screenshot("recipe.png")
step("Recipe_Flour/_icon")
expect(not sees("productionInfo"), "a second tap closes the popup")
step("Recipe_Flour/_icon")
sounds()
step("_startRecipe")
expect(count("Wheat") == 18 and text("_productName") == "Flour" and heard("resource_flying") > 0, "the mill grinds")
press("Recipe_Flour/_icon")
move(middle("CurrentTask"), 0.2)
expect(sees("Place 1/_icon") and heard("pick_up") > 0, "the free place shows what it would get")
screenshot("dragging.png")
release()
wait(0.7)
expect_equal(count("Wheat"), 16, "the wheat after the drop")

-- A full queue offers one more place.
drop("Recipe_Flour")
expect(sees("UIPopupSlotBuy") and count("Wheat") == 16, "a third sack has no place")
step("UIPopupSlotBuy/_accept")
expect(count("Boost") == 95 and sees("Place 2") and text("_nextCost") == "10", "a place is bought")
drop("Recipe_Flour")

-- Finishing now puts the product straight into the storage.
step("_buttonConfirmSpeedup")
step("UIWindowSpeedupConfirm/_yesButton")
expect(count("Boost") == 94 and count("Flour") == 1 and not sees("Place 2/_icon"), "the queue has moved up")
close()
expect(sees("Orb of Windmill/_working"), "the farm shows that the mill works")
wait(1.5)
screenshot("working.png")

-- What is ready shows over the roof, and a tap there leads to it.
advance(0.1)
wait(0.7)
expect_equal(text("Orb of Windmill"), "2", "what the mill has ready")
screenshot("ready.png")
step("Orb of Windmill/_button")
swipe()
expect_equal(count("Flour"), 3, "the flour after the swipe")

-- Six sacks fill the table, and the seventh waits until one is taken.
for _, sacks in ipairs{3, 3, 1} do
    for _ = 1, sacks do tap("Recipe_Flour/_recipeParent") end
    advance(0.1)
    wait(0.1)
end
wait(0.7)
expect(sees("The table is full") and not sees("_buttonConfirmSpeedup"), "the mill says why it stands still")
screenshot("table-full.png")
local room = count("InventorySpace")
set_count("InventorySpace", 1)
tap("_storage")
expect(count("Flour") == 3 and says("Menu_storage_is_full_message"), "a full storage takes nothing")
set_count("InventorySpace", room)
swipe()
expect(count("Flour") == 6 and sees("Nothing to do"), "the seventh sack has come onto the table")

-- One arrow further is the bakery. Bread with the flour missing: it is bought, and the oven starts by itself.
set_count("Flour", 0)
steps("_worker/_assignArea", "_panelCloseButton")
expect(sees("_worker/_bubble"), "the miller has something to say")
local function wall() return ("%.2f %.2f %.2f"):format(color{0.061, 0.26}) end
local planks = wall()
step("_rightArrow")
expect_equal(text("_title"), "Bakery", "the factory after the mill")
expect(wall() ~= planks, "each factory has a wall of its own")
expect_near(camera(), stands(bakery), 0.5, "the farm behind the window moves along")
expect(not sees("Recipe_Flour") and not sees("_table/_icon") and not sees("_worker/_bubble"),
       "the window keeps nothing of the mill")
step("Recipe_Pizza/_icon")
expect(text("_lockedRecipeTooltip"):find("12") and not sees("Recipe_Pie"), "the next recipe tells its level")
screenshot("locked.png")
drop("Recipe_Bread")
expect(sees("UIWindowResourcesBuy") and count("Egg") == 1, "the flour is offered")
step("UIWindowResourcesBuy/_yesButton")
wait(0.5)
expect(count("Egg") == 0 and count("Flour") == 0 and text("_productName") == "Farm bread", "the bread is in the oven")
screenshot("baking.png")

-- A baker is quicker than a farmer, at what is in the oven too.
expect(sees("_wrongSkillIcon"), "a farmer is not at home here")
step("_worker/_skillIcon")
screenshot("wrong-skill.png")
add_worker("Baker", 4)
expect_equal(text("Recipe_Bread/_time"), "3 min", "a farmer's time for bread")
step("_replaceWorker")
screenshot("choosing.png")
step("_workersPanel/_perked")
step{middle("_workersPanel/_perked")[1], middle("_workerAssignButton")[2]}
wait(2.5)
expect(not sees("_wrongSkillIcon") and seconds("Recipe_Bread/_time") < 160, "the recipes take less time")
expect(seconds("_progress") < 160 and sees("_perkWorkCloud"), "and so does the loaf in the oven")
screenshot("baker.png")

advance(0.1)
wait(1)
swipe()
wait(0.2)
screenshot("collecting.png")
expect_equal(count("Bread"), 1, "the loaves in the storage")

-- With all places bought and taken, the way to make room is to finish now.
for item, amount in pairs{Flour = 7, Egg = 7, Boost = 100} do set_count(item, amount) end
while sees("_buySlot") do
    step("_buySlot")
    step("UIPopupSlotBuy/_accept")
end
for _ = 1, 7 do tap("Recipe_Bread/_recipeParent") end
wait(0.7)
expect(count("Flour") == 1 and text("UIWindowSpeedupConfirm"):find("The queue is full"), "six loaves fill the queue")
step("UIWindowSpeedupConfirm/_closeButton")
for _, screen in ipairs{{"Russian", 2000}, {"German", 1200}, {"English", 1600}} do
    resize(screen[2], 900)
    key("F1")
    step(screen[1])
    screenshot("factory-" .. screen[1]:lower() .. ".png")
end
close()
wait(2)
screenshot("smoke.png")

-- Without a worker the oven waits, also over a restart, and the window asks for one.
free_worker(worker_at(bakery))
restart()
advance(1)
wait(1)
look_at(stands(bakery))
wait(0.2)
screenshot("no-worker.png")
step("Orb of Bakery/_noWorker")
expect(sees("_pauseIcon") and sees("Place 5/_icon") and sees("_workersPanel"), "the loaves wait for a baker")
screenshot("paused.png")
