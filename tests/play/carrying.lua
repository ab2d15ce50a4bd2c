-- Buildings in the hand: tapping, holding, carrying, turning, putting down.

local function expect_carried(x, y, what)
    local at_x, at_y = carried()
    expect_equal(at_x .. " " .. at_y, x .. " " .. y, what)
end

local function expect_stands(id, x, y, turned)
    local at_x, at_y, is_turned = stands(id)
    expect_equal(("%d %d %s"):format(at_x, at_y, is_turned), ("%d %d %s"):format(x, y, turned), "its saved place")
end

local function expect_camera_at(x, z, what)
    local at_x, at_z = camera()
    expect_near(math.abs(at_x - x) + math.abs(at_z - z), 0, 0.01, what)
end

local function pick_up(id)
    hold(object(id), 1.1)
    wait(0.5)
    expect_equal(mode(), "SingleEdit", "the mode after holding")
end

local bakery = put("Bakery", 222, 198)
local house = put("House_01_small", 233, 200)
add_worker()  -- or a tap on the house would offer candidates
wait(2)

-- A tap knocks, also on the roof, which is seen over other ground than the house stands on.
look_at(234, 201)
sounds()
step(ground(236.6, 203.6), 0.15)
expect_equal(sounds(), "knock", "the sound of a tap on the roof")
expect_camera_at(234, 201, "how far a tap moved the farm")

-- A drag that starts on the barn scrolls, and neither opens nor lifts it, however slow it is.
look_at(223, 216)
drag(object("Barn"), {0.5, 0.7}, 1.5)
wait(0.5)
expect(mode() == "Game" and not sees("UIWindowInventory") and sounds() == "", "a drag only scrolls")
step(object("Barn"), 0.6)
expect(sees("UIWindowInventory"), "a tap on the barn opens the storage")
step("_closeButton", 0.6)
sounds()

-- The ground answers taps; water has its own answer.
look_at(242, 218)
tap(ground(242, 219))
step(ground(242, 212), 0.2)
screenshot("carrying-ground-taps.png")
expect_equal(sounds(), "drop", "the sounds of taps on the pond and on the road")

-- Letting go before the arrow is full lifts nothing.
look_at(234, 201)
press(object(house))
wait(0.65)
expect(sees("Fill"), "the arrow shows")
screenshot("carrying-arrow.png")
release()
wait(1)
expect(mode() == "Game" and not sees("Fill"), "the arrow is gone, and the house stands")

-- One press lifts it and carries it, while the farm stays where it is.
press(ground(234.5, 201.5))
wait(1.2)
expect_equal(mode(), "SingleEdit", "the mode")
move(ground(236.5, 202.5))
wait(0.3)
screenshot("carrying-free.png")
expect(not sees("Fill"), "the arrow is gone")
expect_camera_at(234, 201, "how far carrying moved the farm")
move(ground(231.5, 202.5))
release()
wait(0.3)
expect_carried(230, 201, "where the house hovers")

-- Taken ground is refused, and the house stays in the hand.
step("Accept", 0.4)
screenshot("carrying-taken.png")
expect_equal(mode(), "SingleEdit", "the mode after a refusal")
expect_stands(house, 233, 200, false)

-- A tap on the ground calls it there. After a tap on the house itself, the farm can still be dragged.
step(ground(237.5, 204.5), 0.3)
expect_carried(236, 203, "where a tap has called the house")
tap(object(house))
drag({0.3, 0.3}, {0.35, 0.3})
expect(camera() < 233.9, "the farm follows a drag")
step("Accept", 0.25)
screenshot("carrying-dropped.png")
wait(1)
expect_equal(mode(), "Game", "the mode after accepting")
expect_stands(house, 236, 203, false)

-- At the screen's edge the farm scrolls, and the house comes along. Cancelling sends it home.
look_at(237, 203)
pick_up(house)
press(object(house))
move({0.02, 0.5})
local x, z = camera()
local tile_x = carried()
wait(0.5)
local later_x, later_z = camera()
expect_near(later_x - x, -5, 0.4, "the way scrolled along x")
expect_near(later_z - z, 5, 0.4, "the way scrolled along z")
expect_near(carried() - tile_x, -5, 1, "the way that the house came along")
release()
later_x, later_z = camera()
wait(0.5)
expect_camera_at(later_x, later_z, "how far the farm went on after letting go")

-- A tap on the house at the edge doesn't scroll.
hold({0.015, 0.5}, 0.2)  -- beside the menu of its looks
expect_camera_at(later_x, later_z, "how far a tap at the edge moved the farm")
step("Cancel", 1)
expect_stands(house, 236, 203, false)
expect_farm_in_order()

-- A turn that is cancelled is undone; one that is accepted is saved.
look_at(224, 200)
for _, answer in ipairs {"Cancel", "Accept"} do
    pick_up(bakery)
    step("Rotate", 0.6)
    screenshot("carrying-turned.png")
    step(answer, 1)
    expect_stands(bakery, 222, 198, answer == "Accept")
    expect_farm_in_order()
end

-- Tapping another building puts the first one down and takes the second.
look_at(229, 201)
pick_up(bakery)
tap(ground(223.5, 206))
step(object(house), 0.5)
expect_stands(bakery, 222, 204, true)
expect_carried(236, 203, "where the second building hovers")
step("Cancel", 1)

-- What is fixed says so.
look_at(235, 216)
press(object("Fair_locked"))
wait(1.3)
screenshot("carrying-fixed.png")
expect(mode() == "Game" and says("cannot_be_moved_message"), "the fair stays, and says why")
release()
wait(1)
step(object("Fair_locked"), 0.6)
screenshot("carrying-closed.png")
expect_equal(text("UIWindowLocked/_levelReq"), "Unlocks at level 8", "what the closed fair waits for")
step("UIWindowLocked/_closeButton", 0.6)

-- While arranging, a tap is enough to take a building, and the mode outlasts putting it down.
look_at(237, 204)
step("_editModeButton", 0.6)
step(object(house), 0.6)
tap(ground(235.5, 201.5))
step("Accept", 0.6)
expect_equal(mode(), "MultipleEdit", "the mode after putting one down")
for _ = 1, 8 do
    fling({0.5, 0.4}, {0.5, 0.75})
    wait(0.3)
end
local _, north = camera()
expect(north <= 240, "the view stays on the map")
tap("_editModeCloseButton")

restart()
expect_stands(bakery, 222, 204, true)
expect_stands(house, 234, 200, false)
expect_farm_in_order()

-- A house's tooltip lifts it too, for its other looks. Its house comes in from the edge with it.
restart()
wait(2)
local cottage = objects("House_01_small")[1]
local at_x, at_y = stands(cottage)
look_at(at_x + 11, at_y - 9)
wait(1)
step(object(cottage), 1.5)
expect(middle("_looksButton")[1] > 0.15, "the tooltip keeps clear of the edge")
expect_near(middle("_looksButton")[1], middle(object(cottage))[1], 0.03, "where the house stands below it")
screenshot("carrying-tooltip.png")
step("_looksButton")
expect_equal(on_top(), "UIContextMenuSkinSelect", "what the tooltip leads to")
wait(2)
expect(middle(object(cottage))[1] > select(3, area("_scrollTransform")) + 0.2, "the house comes out beside its looks")

-- A look that is paid for is the house's own at once.
set_count("Coin", 2000)
steps("Cottage_Seaside", "_buyButton", "UIWindowResourcesBuy/_yesButton")
expect(sees("Chosen"), "the house wears what was bought")
screenshot("carrying-look.png")
steps("Cancel")
expect(on_top() == "" and sees("_buttonShop"), "the farm is the player's again")
