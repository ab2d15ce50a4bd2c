-- A hero arrives, clears a tree, helps the neighbours while the game is closed, rises in level and extends a house.

local function visit(place)
    local x, y = stands(place)
    look_at(x + 1, y + 1)
    wait(1)
    step(object(place))
    wait(0.8)
end

local function send(hero) steps("Hero " .. hero, "Hero " .. hero .. "/_beginButton") end

local function welcome(hero, level_reached)
    reach_level(level_reached - 1)
    wait(3)
    script("levelup(1)")
    for _ = 1, 300 do
        if sees("Hero " .. hero) then break end
        wait(0.1)
        if sees("_buttonOk") then wait(2) tap("_buttonOk") wait(1) end
    end
    wait(0.8)
    screenshot("heroes-arrival-" .. hero .. ".png")
    tap{0.5, 0.3}
    expect(sees("Hero " .. hero), "the new card is shown, and cannot be tapped away")
    wait(6)
    expect(not sees("Hero " .. hero) and not sees("_buttonShop"), "the hero has the stage alone")
    step{0.5, 0.3}
    wait(2)
    expect(sees("_buttonShop"), "the farm is the player's again")
end

welcome("Scarlett", 3)
set_count("InventorySpace", 500)
set_count("Boost", 500)

-- A tree. A player who thinks twice about buying the axe can still send her.
local tree = put("Trash_Tree")
set_count("Axe", 0)
visit(tree)
screenshot("heroes-tree.png")
steps("Hero Scarlett")
screenshot("heroes-tree-selected.png")
expect_equal(text("_timeLeft"), "5 min 0 s", "the time for a tree")
steps("_beginButton", "UIWindowResourcesBuy/_closeButton")
expect_equal(hero_jobs("Scarlett"), 0, "jobs without an axe")
steps("_beginButton", "_yesButton")
wait(1)
expect(hero_jobs("Scarlett") == 1 and count("Axe") == 0 and not sees("Hero Scarlett"), "the bought axe goes to work")
wait(15)
expect_equal(hero_shows("Scarlett"), "work_chop", "what she is seen doing")
advance(0.1)
local planks = count("Planks")
visit(tree)
expect_equal(count("Planks"), planks + 2, "the tree's planks")
expect_refused("has no", stands, tree)

-- Two houses ask for help. She takes both jobs and a third; a fourth is refused, and costs nothing.
script("speedTasksGen(0)")
wait(2)
local houses = {objects("House_01_small")[1], objects("House_02_small")[1]}
local pay = 0
for _, house in ipairs(houses) do
    set_request_kind(house, "Repair")
    local item, needed = request_asks(house)
    set_count(item, needed + 1)
    pay = pay + request_pays(house, "Coin")
    visit(house)
    steps("Hero Scarlett")
    screenshot("heroes-request.png")
    step("_beginButton", 1)
    expect_equal(count(item), 1, "what is left after the request")
end
local box, bush = put("Trash_Box"), put("Trash_Bush")
visit(box)
send("Scarlett")
set_count("Shovel", 1)
visit(bush)
steps("Hero Scarlett")
screenshot("heroes-queue-full.png")
expect(sees("This hero has enough to do") and not sees("_beginButton"), "a full queue refuses")
expect(count("Shovel") == 1 and hero_jobs("Scarlett") == 3, "and takes nothing")
steps("UIContextMenuHeroes/_closeButton")
expect(not sees("Hero Scarlett") and sees("_buttonShop"), "the menu has closed")

-- All is done when the player comes back, and pays once.
close_for(6)
wait(4)
expect_equal(hero_jobs("Scarlett"), 0, "jobs after six hours")
local coins = count("Coin")
for _, house in ipairs(houses) do
    visit(house)
    screenshot("heroes-experience.png")
    expect(sees("Hero Scarlett"), "her card takes the experience")
    if house == houses[2] then
        steps("_buttonWorkers")
        expect(sees("UIWindowWorkers"), "a window doesn't wait for the card")
        steps("_closeButton")
    end
    wait(4)
    expect(not sees("Hero Scarlett") and not has_request(house), "the job is over")
end
reopen()
wait(2)
visit(houses[1])
expect_equal(count("Coin"), coins + pay, "the pay for both")
expect(select(2, hero_level("Scarlett")) > 0, "she has gained experience")
step{0.36, 0.78}

-- A developer's Shift-click teaches her a little.
local _, experience = hero_level("Scarlett")
look_at(hero_stands("Scarlett"))
wait(1)
hold_key("Left Shift")
step("Scarlett")
key("Left Shift")
expect_equal(select(2, hero_level("Scarlett")), experience + 1, "her experience after the click")

-- A level by her orb, and one on her page.
train_hero("Scarlett")
set_count("Bread", 2)
look_at(hero_stands("Scarlett"))
wait(2)
steps("Arrange", "Scarlett")
expect(not sees("UIWindowHeroLevelUp"), "whoever arranges the farm asks nothing of her")
steps("Done")
steps("UIOrbHeroLevelUp")
screenshot("heroes-level-up.png")
steps("_upgradeButton")
expect(hero_level("Scarlett") == 2 and count("Bread") == 0 and not sees("_upgradeButton"), "she has risen, for bread")
wait(3)

welcome("Barnaby", 7)
train_hero("Scarlett")
steps("_buttonWorkers", "Heroes")
screenshot("heroes-page.png")
expect(sees("Hero Juniper/_lockedCaption") and not sees("Hero Barnaby/_levelButton"), "one is to come, one to learn")
expect(sees("Hero Scarlett/Price/_text"), "her card names the price")
steps("Hero Scarlett/_levelButton", "_yesButton")
wait(2)
expect_equal(text("Hero Scarlett/_levelCaption"), "3", "her level, once the missing goods are bought")
steps("Hero Barnaby/_infoButton")
screenshot("heroes-story.png")
steps("_findButton")
wait(2)
expect_near(camera(), (hero_stands("Barnaby")), 3, "the camera has found him")

-- Only a cook can cook. The player may also say no. At this level, nobody asks for boiled eggs any more.
put("Field")
script("speedTasksGen(0)")
wait(2)
local house = houses[1]
set_request_kind(house, "Cooking")
visit(house)
steps("Hero Scarlett")
expect(sees("This takes another hero"), "a mechanic is refused")
steps("Hero Barnaby")
screenshot("heroes-special.png")
steps("Decline")
expect(not has_request(house) and hero_jobs("Barnaby") == 0, "the request is gone")

-- The house is extended around its people.
local people = #workers()
for _, item in ipairs{"Planks", "Wallpapers", "Paintbrush"} do set_count(item, 50) end
visit(put("Trash_Box"))
send("Scarlett")
visit(house)
steps("_upgradeButton", "Hero Scarlett")
expect(not sees("_beginButton"), "an extension doesn't wait in a queue")
wait(2)
steps("Hero Barnaby")
screenshot("heroes-extend.png")
steps("_beginButton")
screenshot("heroes-extending.png")
expect(hero_jobs("Barnaby") == 1 and count("Wallpapers") < 50, "he has gone to work, with the materials")
close_for(24)
wait(3)
visit(house)
wait(5)
expect_equal(#objects("House_01_small_extended"), 1, "extended houses")
expect(#workers() == people and hero_jobs("Barnaby") == 0, "all still live here, and he is free")
expect_workers_in_order()
expect_farm_in_order()

-- After two arrivals in a row the view is the player's own again.
reopen()
wait(2)
local _, _, zoom = camera()
script("showAsNewHero('Scarlett')")
script("showAsNewHero('Barnaby')")
for _, hero in ipairs{"Scarlett", "Barnaby"} do
    wait(10)
    screenshot("heroes-again-" .. hero .. ".png")
    tap{0.5, 0.3}
end
wait(3)
expect(sees("_buttonShop"), "both have arrived")
expect_near(select(3, camera()), zoom, 0.01, "the zoom after two arrivals")

-- Nor is it left at her nose when the game ends in the middle of one. That one has begun after a wait for the server.
devkey("Wait for server", 0)
script("showAsNewHero('Scarlett')")
wait(2)
expect(sees("_buttonShop"), "nobody arrives behind the hourglass")
wait(7)
expect(select(3, camera()) < zoom - 0.1, "the view goes near")
reopen()
wait(1)
expect_near(select(3, camera()), zoom, 0.01, "the zoom after an arrival that was cut short")
