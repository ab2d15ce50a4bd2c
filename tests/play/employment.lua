-- Workers and their buildings: who begins where, being carried along, and finding all of it again.

local function expect_worker_near(id, x, z, what)
    local at_x, at_z = worker_stands(id)
    expect(math.abs(at_x - x) < 0.7 and math.abs(at_z - z) < 0.7, ("%s: he is at %.1f %.1f"):format(what, at_x, at_z))
end

local function height_of(id)
    return select(3, worker_stands(id))
end

expect_equal(#workers(), 3, "the workers of a new farm")
expect_equal(worker_at("Henhouse"), 1, "the herder's place")
expect_equal(worker_at("EggFabric"), 2, "the cook's place")
expect_worker_near(0, 230.5, 205.5, "the first worker waits at his door")
look_at(224, 205)
wait(1)
screenshot("employment-start.png")

-- The cook shows what goes into the pot.
set_count("Egg", 1)
queue("EggFabric", "Recipe_EggBoiled")
wait(0.5)
expect(sees("UIOrbItemDelivering/_icon") and worker_shows(2) == "idle_hands", "he holds the egg")
screenshot("employment-ingredient.png")
wait(1.5)
expect(not sees("UIOrbItemDelivering/_icon") and worker_shows(2) == "work_bowl", "he cooks it")

-- The baker rises, moves and sinks with his bakery.
local bakery = put("Bakery", 222, 198)
assign(0, bakery)
look_at(224, 200)
wait(2)
expect_worker_near(0, 224, 197.5, "he stands at the bakery")
hold(object(bakery), 1.1)
wait(0.5)
expect_near(height_of(0), 0.5, 0.01, "his height while it is carried")
drag(ground(224, 199.5), ground(224, 202.5), 1)
wait(0.3)
screenshot("employment-carried.png")
local x, y = carried()
expect(y > 198, "the bakery has moved")
step("Accept", 1.5)
expect_worker_near(0, x + 2, y - 0.5, "he has come along")
expect_near(height_of(0), 0, 0.01, "his height afterwards")

-- When it is turned, he stays at its door.
hold(object(bakery), 1.1)
wait(0.5)
step("Rotate", 0.5)
step("Accept", 1.5)
screenshot("employment-turned.png")
x, y = stands(bakery)
expect_worker_near(0, x - 0.5, y + 2, "he stands at the turned door")

-- A field can be dragged also where its worker covers it.
local field, farmer = put("Field", 222, 197), add_worker("Farmer")
assign(farmer, field)
for _ = 1, 4 do sow(field, "Recipe_Wheat") end
wait(7)
hold(ground(224.5, 199.5), 1.1)
wait(0.5)
drag(ground(224, 198.5), ground(225, 198.5), 0.5)
expect_equal(carried(), 223, "where the field has been dragged")
step("Accept", 1.5)
tap("Worker " .. farmer)

-- Two swap their places, one goes home, and so it stays.
assign(2, bakery)
free_worker(1)
restart()
expect_equal(worker_at(bakery), 2, "the bakery's worker")
expect_equal(worker_at("EggFabric"), 0, "the kitchen's worker")
expect_equal(worker_at("Henhouse"), nil, "the henhouse's worker")
expect_equal(#workers(), 4, "the workers after a restart")
expect_workers_in_order()

-- The small panel, with the places of a building.
look_at(222, 214)
sample_workers_panel(bakery)
wait(0.5)
screenshot("employment-panel.png")
tap("WorkersPanel/_button")
expect_equal(worker_at(bakery), nil, "the bakery's worker after a tap on him")
tap("WorkersPanel/_button")
expect(worker_at(bakery), "a tap on the empty place calls somebody")

-- Nobody is free for the mill. Whoever is hired for it is met there again.
restart()
assign(0, "EggFabric")
assign(1, "Henhouse")
assign(2, bakery)
local mill = put("Windmill")
put("House_02_small")
set_count("Coin", 5000)
set_count("CityRating", 500)
local x, y = stands(mill)
look_at(x + 1, y + 1)
wait(1)
steps(object(mill), "_inviteButton")
wait(1)
step(things("_buyButton")[1].place)
steps("Welcome!")
screenshot("employment-hired.png")
expect_equal(on_top(), "UIWindowMix", "the window after the hire")
