-- Cars pass on the high road, bonnet first and each on its own side.

local function wait_for_a_car()
    for _ = 1, 1000 do
        if math.abs(passing_car() - 220) < 2 then return end
        wait(0.25)
    end
    error("no car has come")
end

look_at(222, 212)
local lanes = {}
for number = 1, 12 do
    wait_for_a_car()
    screenshot("traffic-" .. number .. ".png")
    local before, lane, looks_east = passing_car()
    wait(3)
    expect_equal(passing_car() > before, looks_east, "it drives the way it looks")
    lanes[looks_east and "east" or "west"] = lane
    if lanes.east and lanes.west then break end
end
expect_near(lanes.east, 211.5, 0.1, "the lane to the east")
expect_near(lanes.west, 212.5, 0.1, "the lane to the west")
