-- The places at which heroes work: obstacles, houses and the town's buildings.
reach_level(6)
set_count("Boost", 100)
set_count("Axe", 2)
wait(3)

local function show(thing)
    local x, y = stands(thing)
    look_at(x + 1, y + 1)
    wait(0.3)
end

local function visit(thing)
    show(thing)
    step(object(thing), 1.2)
end

local function send_scarlett()
    step("Hero Scarlett", 0.6)
    step("Hero Scarlett/_beginButton", 1)
end

local function speed_up(thing)
    visit(thing)
    step("_buttonConfirmSpeedup", 0.6)
    step("UIWindowSpeedupConfirm/_yesButton", 0.5)
end

-- She is seen chopping the first tree, also after a restart, while the second waits.
local trees = #objects("Trash_Tree")
local first, second = put("Trash_Tree"), put("Trash_Tree")
visit(first)
send_scarlett()
visit(second)
send_scarlett()
wait(6)
expect_equal(hero_shows("Scarlett"), "work_chop", "her work at the tree")
screenshot("hero-places-chopping.png")
reopen()
wait(4)
expect_equal(hero_shows("Scarlett"), "work_chop", "her work after the restart")
visit(second)
expect(not sees("_buttonConfirmSpeedup"), "a job that waits cannot be sped up")

-- Gems end the first job at once, and she goes on to the second.
local planks = count("Planks")
speed_up(first)
screenshot("hero-places-cleared.png")
expect_equal(count("Planks"), planks + 2, "the planks after the speed-up")
expect(count("Boost") < 100, "the speed-up was paid")
expect_equal(#objects("Trash_Tree"), trees + 1, "the trees after the speed-up")
expect_equal(hero_jobs("Scarlett"), 1, "her jobs after the speed-up")

-- A felled tree waits, through a restart, for room in the storage.
advance(0.1)
wait(1)
reopen()
wait(2)
set_count("Wheat", 500)
visit(second)
expect_equal(count("Planks"), planks + 2, "the planks while the storage is full")
set_count("Wheat", 0)
visit(second)
expect_equal(count("Planks"), planks + 4, "the planks once there is room")
expect_equal(#objects("Trash_Tree"), trees, "the trees at the end")
wait(3)

-- She vanishes into a house that she extends, though it is moved while she is on her way, and comes out when gems cut
-- that short.
local house = 5016
for _, material in ipairs({"Planks", "Wallpapers", "Paintbrush"}) do set_count(material, 1) end
if has_request(house) then
    visit(house)
    step("Decline", 1)
end
visit(house)
step("_upgradeButton", 1.2)
send_scarlett()
hold(object(house), 1.1)
tap(ground(235.5, 202.5))
steps("Accept")
screenshot("hero-places-moved.png")
expect_equal((stands(house)), 234, "where the house has been moved")
local at_x
for _ = 1, 200 do
    if hero_shows("Scarlett") == "inside" then break end
    at_x = hero_stands("Scarlett")
    wait(0.1)
end
expect_near(at_x, 235.5, 2, "where she goes in")
expect_equal(hero_shows("Scarlett"), "inside", "the hero at work in the house")
screenshot("hero-places-scaffolding.png")
speed_up(house)
screenshot("hero-places-unwrapped.png")
wait(2)
expect_equal(#objects("House_01_small_extended"), 1, "the extended houses")
expect_equal(hero_shows("Scarlett"), "walk", "the hero after the upgrade")
expect_workers_in_order()

local empty = put("House_01_small")
show(empty)
wait(1)
screenshot("hero-places-empty-house.png")
visit(empty)
expect(sees("UIWindowWorkers"), "an empty house leads to those who could live in it")
reopen()

-- A town building asks for its look until it has one, and then keeps it.
local shop = put("PetsShop")
wait(1)
screenshot("hero-places-opening.png")
steps("ConversationPlayer/_skipButton")
expect(sees("Lilac") and sees("Lime"), "a new town building offers its looks")
reopen()
wait(1)
show(shop)
wait(1)
screenshot("hero-places-undecided.png")
step("UIOrbCommunalFakeReady", 1.5)
step("Lime", 0.5)
screenshot("hero-places-looks.png")
steps("_applyButton")
expect(not sees("UIContextMenuSocialSkin"), "the choice closes the menu")
screenshot("hero-places-comment.png")
expect(sees("Lime! Now nobody will ever find the parrots."), "the neighbours like the colour")
steps("ConversationPlayer/_skipButton")
reopen()
wait(1)
visit(shop)
screenshot("hero-places-chosen.png")
expect(not sees("Lime") and not sees("UIOrbCommunalFakeReady"), "it doesn't ask again")

-- A presentation that is cut short gives back the camera and the clicks.
reopen()
wait(1)
local _, _, zoom = camera()
script("showAsNewHero('Scarlett')")
wait(4)
expect(select(3, camera()) < zoom, "the camera has come close")
script("levelupvip(1)")
wait(3)
expect_near(select(3, camera()), zoom, 0.01, "the zoom after the presentation")
tap("_buttonShop")
