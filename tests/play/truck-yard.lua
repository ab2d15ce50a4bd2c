-- The truck yard on the farm: its cars come and go, its orbs call, and a tap leads to the loading ramp.

local yard = object("SalesTruck")

local function opens_ramp(thing)
    step(thing)
    local is_open = sees("UIWindowSalesLoad")
    if is_open then step("UIWindowSalesLoad/_closeButton") end
    return is_open
end

look_at(215, 213)
expect(not opens_ramp(yard) and sees("Unlocks at level 5"), "the yard of a new farm names its level")

prepare("level-8")
script("clearStorage() salesRequest({'Wheat'})")
look_at(215, 213)
wait(3)
expect(not sees("UIOrbTruckStatus"), "no orb calls while nothing can be loaded")
expect(opens_ramp(yard), "the yard opens the ramp")

set_count("Wheat", 2)
wait(0.5)
screenshot("yard-waiting.png")
step("UIOrbTruckStatus/_load")
step("Lane 1/Box 1")
tap("Fill")
step("UIWindowSalesLoad/_closeButton")
sounds()
wait(1.7)
screenshot("yard-leaving.png")
expect(sounds():find("brakes"), "its tyres screech")
expect(sees("UIOrbTruckTimer") and not sees("UIOrbTruckStatus"), "the yard counts down to its return")

advance(1)
wait(2)
expect(sees("UIOrbTruckStatus/_pickup") and not sees("UIOrbTruckTimer"), "the orb tells of the reward")
expect(not opens_ramp(yard), "the ramp waits for the truck to park")
wait(3)
expect(opens_ramp("UIOrbTruckStatus/_pickup"), "the parked truck can be unloaded")

reach_level(14)
wait(3)
step(yard)
for lane = 2, 3 do
    step("Lane " .. lane .. "/Buy")
    screenshot("yard-buying.png")
    step("UIWindowResourcesBuy/_yesButton")
end
step("UIWindowSalesLoad/_closeButton")
wait(1.5)
screenshot("yard-backing-in.png")
wait(4)
screenshot("yard-full.png")
