-- The workers on the farm: where they stand, and how they get about.

local function distance(id, x, z)
    local at_x, at_z = worker_stands(id)
    return math.sqrt((at_x - x) ^ 2 + (at_z - z) ^ 2)
end

local function is_within(id, left, near, right, far)
    local x, z = worker_stands(id)
    return x > left and x < right and z > near and z < far
end

-- Until all of them stand, with a look at each of them at every step.
local function walk(ids, seconds, check)
    for _ = 1, seconds * 5 do
        local is_anybody_walking = false
        for _, id in ipairs(ids) do
            check(id)
            is_anybody_walking = is_anybody_walking or worker_shows(id) == "walk"
        end
        if not is_anybody_walking then return end
        wait(0.2)
    end
    expect(false, "everybody arrives within " .. seconds .. " seconds")
end

wait(1)
look_at(224, 205)
expect(sees("Worker 0") and sees("Worker 1") and sees("Worker 2"), "the first three workers are on the farm")
expect_equal(worker_shows(0), "hand_wave", "what the one without work does")
screenshot("walking-start.png")

-- A tap is answered with a wave, and then the work goes on.
local cook_does = worker_shows(2)
sounds()
tap("Worker 2")
tap("Worker 2")
expect_equal(worker_shows(2), "hand_wave", "what a tapped worker does")
expect(sounds():find("pop"), "the tap is heard")
wait(2)
expect_equal(worker_shows(2), cook_does, "what he does afterwards")

-- Those who are sent home to one door stand side by side.
local team = {0, add_worker(), add_worker()}
wait(0.5)
for first = 1, #team do
    for second = first + 1, #team do
        expect(distance(team[first], worker_stands(team[second])) > 0.5, "no two workers stand in one place")
    end
end

-- They set out across the meadow, and the player puts a house right into their way.
local house = put("House_01_small", 233, 204)
for row, id in ipairs(team) do send_worker(id, 232.6, 202 - row * 0.7) end
walk(team, 60, function() end)
look_at(236, 203)
for row, id in ipairs(team) do send_worker(id, 239.3, 200.3 - row * 0.6) end
press(ground(234.5, 205.5))
wait(1.2)
move(ground(236.5, 200.5), 0.3)
release()
tap("Accept")
local x, z = stands(house)
expect_equal(x .. " " .. z, "235 199", "where the house stands now")
local has_pictured = false
walk(team, 40, function(id)
    expect(not is_within(id, x, z, x + 3, z + 3), "nobody walks through the house")
    if not has_pictured and worker_stands(id) > 236.5 then
        screenshot("walking-round.png")
        has_pictured = true
    end
end)
for row, id in ipairs(team) do expect_near(distance(id, 239.3, 200.3 - row * 0.6), 0, 0.9, "how far one stops short") end

-- Round the pond, and not into it.
send_worker(0, 244, 223.3)
walk({0}, 120, function(id) expect(not is_within(id, 239.5, 217, 245, 221), "nobody walks over water") end)
expect_near(distance(0, 244, 223.3), 0, 0.2, "how far he stops short behind the pond")

-- One who is put to work in the middle of a walk stays at his work.
local bakery = put("Bakery", 222, 198)
send_worker(0, 227, 209)
wait(1)
assign(0, bakery)
wait(3)
expect(distance(0, 224, 197.95) < 0.3, "he stands before the bakery")
free_worker(0)
wait(1)
expect(distance(0, 230.5, 207.5) < 3, "free again, he is at his house")
expect_workers_in_order()

-- The orbs that go about with a worker; one of them holds him up until the player presses elsewhere.
send_worker(0, 227, 209)
sample_worker_orbs(0)
wait(1)
screenshot("walking-orbs.png")
expect(worker_shows(0) ~= "walk", "he is held up")
step("UIOrbWorkerQueue/Marker", 0.3)
screenshot("walking-orbs-tapped.png")
expect_equal(worker_shows(0), "walk", "what he does when he is let go")
