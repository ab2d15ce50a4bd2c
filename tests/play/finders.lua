-- "Show me": each kind of find ends at something that can be tapped, and the pointer leaves when it should.

local function show(kind, target, count)
    show_me(kind, tostring(target or ""), count or 0)
    wait(2)
end

local function expect_pointer(wanted)
    local path = pointed()
    expect(path:find(wanted, 1, true), ("the pointer is at '%s', not at '%s'"):format(wanted, path))
end

local function follow()
    local path, x, y = pointed()
    expect(path ~= "", "something is pointed at")
    tap({x, y})
    wait(1)
end

local function back_to_farm()
    close_everything()
    wait(1)
end

-- Tools come by truck, and the yard is still closed.
show("Product", "Pickaxe")
expect(sees("UIOrbTooltip") and pointed() == "", "the yard says when it opens, and nothing points at it")

prepare("level-8")
local field, mill, henhouse = put("Field"), put("Windmill"), objects("Henhouse")[1]
local site = put("Construction_Bakery")
assign(add_worker(), field)
wait(3)

-- Kind, target, count; what is pointed at, one after the other; and what a tap on the last of them brings.
local function play(finds)
    for _, find in ipairs(finds) do
        local kind, target, count, steps, outcome = table.unpack(find)
        show(kind, target, count)
        for step, wanted in ipairs(steps) do
            expect_pointer(wanted)
            if step == #steps then screenshot(("find-%s-%s.png"):format(kind, tostring(target):match("%w*$"))) end
            follow()
        end
        expect(type(outcome) == "function" and outcome() or type(outcome) == "string" and sees(outcome),
               ("%s %s leads there"):format(kind, target))
        expect_equal(pointed(), "", "the pointer after " .. kind)
        back_to_farm()
    end
end

local function gains(item)
    local before = count(item)
    return function() return count(item) > before end
end

play {
    {"OnHud", "shop", 0, {"_buttonShop"}, "UIWindowShop2"},
    {"OnHud", "Barn", 0, {"_buttonStorage"}, "UIWindowInventory"},
    {"OnFarm", object("Barn") .. "/Offset", 0, {"Barn"}, "UIWindowInventory"},
    {"InShop", "Cowshed", 0, {}, "UIWindowShop2/_pointer"},
    {"InShopFullPath", "Cowshed", 0, {"_buttonShop", "UIWindowShop2"}, "UIWindowShop2/_pointer"},
    {"Window", "Requests", 0, {}, "UIWindowRequestList"},
    {"Window", "Sales", 0, {}, "UIWindowSalesLoad"},
    {"Device", "EggFabric", 1, {"EggFabric"}, "UIWindowMix"},
    {"Device", "Henhouse", 2, {}, "UIWindowShop2/_pointer"},
    {"WorkerTargetWithSkill", "Windmill", 0, {"Windmill"}, "UIWindowMix"},
    {"Field", "", 0, {"Field"}, "UIWindowField"},
    {"Building", "post_new", 0, {"OrderBoard"}, "UIWindowRequestList"},
    {"BuildingOrb", henhouse, 0, {"Orb of Henhouse"}, "UIWindowPasture"},
    {"Orb", "of henhouse", 0, {"Orb of Henhouse"}, "UIWindowPasture"},
    {"SceneObject", "Barn", 0, {"Barn"}, "UIWindowInventory"},
    {"Trash", "", 0, {"Trash"}, "UIContextMenuHeroes"},
    {"Production", "Pasture", 0, {"Henhouse"}, "UIWindowPasture"},
    {"UnlockExpansion", "", 0, {"Offset"}, "UIWindowResourcesSpendExpansion"},
    {"BuyTruck", "", 0, {"SalesTruck"}, "UIWindowSalesLoad"},
    {"UpgradeWorker", "", 0, {}, "UIWindowWorkers"},
    {"BigRequest", "", 0, {"SalesTruck", "Box 1"}, "Fill"},
    {"CollectResources", "Henhouse", 0, {"Henhouse", "_dropReadyButton"}, gains("Egg")},
    {"BuyAnimal", "Henhouse", 0, {"Henhouse", "AnimalBuyButton"}, "UIWindowResourcesBuy"},
    {"BuyFieldCell", "Field", 0, {"Field", "AnimalBuyButton"}, "UIWindowResourcesBuy"},
    {"UpgradeAnimal", "", -1, {"Henhouse", "AnimalBuyButton"}, "UIWindowResourcesBuy"},
    {"Product", "EggBoiled", 0, {"EggFabric", "EggBoiled"}, "UIWindowMix"},
    {"Product", "Wheat", 0, {"Field", "Wheat"}, "UIWindowField"},
    {"Product", "Egg", 0, {"Henhouse", "_dropCollector"}, "UIWindowPasture"},
    {"Product", "Milk", 0, {}, "UIWindowShop2/_pointer"},
}

-- Of the obstacles, one is shown that a finger reaches.
local cover = put("Windmill", 205, 196)
play {{"Trash", "", 0, {"Trash"}, "UIContextMenuHeroes"}}
take_away(cover)

-- What is still being built is shown in place of the shop.
for _, find in ipairs {{"Device", "Bakery"}, {"Device", ""}, {"Building", "Bakery"}, {"Product", "Bread"}} do
    show(find[1], find[2])
    expect_pointer(object(site))
end

-- What can be made in two kinds of building is found in the one that the farm has.
local oven = put("Bakery_premium")
show("Product", "Bread")
expect_pointer(object(oven))
take_away(oven)

-- What takes time to come
show("HeroTask", "Nobody")
expect_equal(pointed(), "", "the pointer without a request")
sow(field, "Recipe_Wheat")
set_count("Egg", 5)
queue(objects("EggFabric")[1], "Recipe_EggBoiled")
advance(1)
wait(3)
play {
    {"HeroTask", "", 0, {"UIOrbNewTask"}, "UIContextMenuHeroes"},
    {"CollectResources", "Field", 0, {"Field", "Field"}, gains("Wheat")},
    {"CollectResources", "EggFabric", 0, {"EggFabric", "UIWindowMix"}, gains("EggBoiled")},
}
show("UpgradeBuilding", "House_01_small", 2)  -- though its request is in the way
expect_pointer("House_01_small")
show("HeroTask")
follow()
tap("Decline")
wait(1)
play {{"UpgradeBuilding", "", 2, {"House", "_upgradeButton"}, "UIContextMenuHeroes"}}
show_me("EventDirector", "", 0)
wait(0.5)
expect(pointed():find("EventTruck") or says("Director_wait"), "the visiting truck")
show("UpgradeHero", "", -1)
wait(1)
expect_near(camera(), hero_stands("Scarlett"), 3, "the camera at the hero")

-- A truck that is back has its reward pointed at.
script("salesRequest({'Wheat'})")
set_count("Wheat", 2)
show("Window", "Sales")
tap("Lane 1/Box 1")
wait(1)
tap("Fill")
back_to_farm()
advance(1)
wait(8)
play {{"BigRequest", "", 0, {"SalesTruck", "Reward 1"}, "UIWindowSalesLoad"}}

-- An open window is used as it is.
show("Building", "EggFabric")
follow()
show("Product", "EggBoiled")
expect_pointer("EggBoiled")
back_to_farm()
expect_equal(pointed(), "", "the pointer after its window")

-- Where nobody works yet, somebody has to move in before there is anything else to touch.
show("Product", "Flour")
follow()
expect_pointer("_workerAssignButton")
screenshot("find-who-works.png")
follow()
wait(3)
expect_pointer("Recipe_Flour")
back_to_farm()

-- The pointer outlasts a tap elsewhere, but not another window, the next find, or five seconds under the player's eyes.
for kind, target in pairs{SceneObject = "Barn", BuildingOrb = henhouse} do
    look_at(250, 230)
    show(kind, target)
    tap({0.5, 0.9})
    wait(3.6)
    expect(pointed() ~= "", "the pointer is still there after a long way: " .. kind)
    wait(1.4)
    expect_equal(pointed(), "", "the pointer after five seconds: " .. kind)
end
show("BuyAnimal", "Henhouse")
tap("_buttonShop")
wait(1)
expect_equal(pointed(), "", "the pointer behind the shop")
back_to_farm()

-- A hint names its object by the saved id, and may hold the pointer.
follow_hint("StartProductionDevice", tostring(mill))
lock_pointer()
wait(8)
expect_pointer("Windmill")
show("WorkerTarget")
expect_equal(pointed(), "", "the pointer after the next find")

-- The row of seeds scrolls to one at its far end.
reach_level(16)
wait(3)
back_to_farm()
play {{"Product", "Blueberry", 0, {"Field", "Blueberry"}, "Recipe_Blueberry"}}

-- An open page of the shop points at the card, too.
show("InShop", "Cowshed")
wait(5)
expect(not sees("UIWindowShop2/_pointer"), "the pointer in the shop leaves")
show("InShop", "Apiary")
expect(sees("Apiary/_pointer"), "it comes again")
back_to_farm()

-- With no bed left to buy, the way leads to the next field.
set_count("Boost", 1000)
show("BuyFieldCell", "Field")
while pointed() ~= "" do
    follow()
    follow()
    tap("_yesButton")
    wait(1)
    back_to_farm()
    show("BuyFieldCell", "Field")
end
expect(sees("UIWindowShop2/_pointer"), "the shop sells the next field")
back_to_farm()

-- Each goal of the story leads somewhere, and be it to a word of regret. To a hero, only the camera goes.
for _, quest in ipairs(story_left()) do
    local goal = 1
    while quest ~= "Sharp_Ears" and show_goal(quest, goal) do
        wait(1)
        expect(pointed() ~= "" or on_top() ~= "" or sees("Nobody is asking for that right now"),
               ("%s, goal %d leads somewhere"):format(quest, goal))
        back_to_farm()
        goal = goal + 1
    end
end

-- Without a field, the harvest that a goal asks for begins in the shop.
for _, each in ipairs(objects("Field")) do take_away(each) end
play {{"Production", "Farm", 0, {}, "Field/_pointer"}}

for _, find in ipairs {{"OnHud", "Roof"}, {"InShop", "Barn"}, {"Window", "Attic"}, {"Production", "Mine"}} do
    show(find[1], find[2])
    expect(#errors() > 0 and pointed() == "", find[1] .. " refuses a target that it doesn't know")
end

-- A sign says which trade a building needs, unless somebody there has it and only has to learn more.
take_away(site)
local bakery = put("Bakery")
for _, trade in ipairs{"Farmer", "Baker"} do
    local worker = add_worker(trade)
    assign(worker, bakery)
    show_goal("Baguettes", 1)
    wait(2)
    expect_pointer(object(bakery))
    expect_equal(sees("UIOrbIcon"), trade == "Farmer", "a sign for a baker over a " .. trade)
    free_worker(worker)
    wait(5)
end
