-- Building sites: skipping the wait, a site that is finished in the hand, and a town building's stages.

prepare("level-8")

local function kind_of(id) return select(4, stands(id)) end

-- A site keeps the way its preview faced. Gems finish it, and then it unwraps by itself.
look_at(223, 200)
local bakery = put("Construction_Bakery", 222, 198, true)
wait(1)
tap(object(bakery))
wait(0.5)
screenshot("construction-turned.png")
tap("_buttonConfirmSpeedup")
wait(0.6)
tap("UIWindowSpeedupConfirm/_yesButton")
wait(0.7)
screenshot("construction-sped-up.png")
wait(4)
expect_equal(kind_of(bakery), "Bakery", "the site after the speed-up")
expect(count("Boost") < 100, "the speed-up was paid")

-- A site whose time runs out while it is carried stays in the hand, and is unwrapped where it is put down.
look_at(235, 202)
local house = put("Construction_House_01_small", 234, 201)
hold(object(house), 1.1)
drag(ground(235.5, 202.5), ground(234.5, 204.5))
advance(1)
wait(1)
screenshot("construction-carried.png")
tap("Accept")
wait(1)
tap(object(house))
wait(4)
local x, y, _, kind = stands(house)
expect_equal(("%s %d %d"):format(kind, x, y), "House_01_small 233 203", "what stands there")

-- A decoration needs no site: it drops onto its place.
start_placing("FlowerBed")
sounds()
tap("Accept")
wait(1)
expect(sounds():find("thud") and mode() == "Game", "the flower bed has landed")
tap(object("FlowerBed"))
wait(0.8)
screenshot("construction-decoration.png")

-- A town building waits for its materials after each stage.
look_at(235, 198)
local shop = put("Construction_Barbershop_1")
local shop_x, shop_y = stands(shop)
look_at(shop_x + 2, shop_y + 2)
wait(2)
screenshot("construction-stage-1.png")
advance(2)
wait(2)
screenshot("construction-stage-1-ready.png")
expect(sees("_buttonReady"), "the stage asks for its materials")
expect_farm_in_order()
