-- The hay ride, by pointer alone: once well, until the fuel is gone, and once into the fence.

local Stick = {0.7, 0.7}
local Steering = 3.2 / 5  -- radians for each unit driven, about

-- The camera looks along +x +z, from 52 degrees above.
local function steer(angle)
    local x, z = math.cos(angle), math.sin(angle)
    move({Stick[1] + 0.045 * (x - z), Stick[2] - 0.045 * (x + z) * 0.79 * 16 / 9}, 0.05)
end

-- How good it is to steer there: far from a crash, and soon at something to collect.
local function merit(angle, goals)
    local x, z, toX, toZ = table.unpack(tractor())
    local heading, nearest = math.atan(toZ, toX), math.huge
    for step = 1, 10 do
        local gap = (angle - heading + math.pi) % (2 * math.pi) - math.pi
        heading = heading + math.max(-Steering / 2, math.min(Steering / 2, gap))
        x, z = x + math.cos(heading) / 2, z + math.sin(heading) / 2
        if not tractor_is_clear(x, z) then return step - 100 end
        for _, goal in ipairs(goals) do
            nearest = math.min(nearest, math.sqrt((goal[1] - x) ^ 2 + (goal[2] - z) ^ 2) + step / 10)
        end
    end
    return -nearest
end

-- With a long chain, only by going round the field one way does he keep clear of it.
local function goals_ahead()
    local x, z, _, _, trailers = table.unpack(tractor())
    if trailers < 8 then return tractor_goals() end
    local bearing, goals = math.atan(z, x), {}
    for _, goal in ipairs(tractor_goals()) do
        local ahead = (math.atan(goal[2], goal[1]) - bearing) % (2 * math.pi)
        local isOutside = goal[1] ^ 2 + goal[2] ^ 2 > 6 ^ 2
        if isOutside and ahead < 1.6 then table.insert(goals, goal) end
    end
    return #goals > 0 and goals or {{12 * math.cos(bearing + 0.8), 12 * math.sin(bearing + 0.8)}}
end

local function drive_well(seconds)
    press(Stick)
    for _ = 1, seconds * 10 do
        if sees("_playOnButton") then break end
        local best, bestMerit, goals = 0, -math.huge, goals_ahead()
        for turn = 1, 16 do
            local value = merit(turn * math.pi / 8, goals)
            if value > bestMerit then best, bestMerit = turn * math.pi / 8, value end
        end
        steer(best)
        wait(0.05)
    end
end

local function wait_for(thing, seconds)
    for _ = 1, seconds * 4 do
        if sees(thing) then return end
        wait(0.25)
    end
    error(thing .. " did not come", 2)
end

local function start(picture)
    start_game("Tractor")
    wait(1.5)
    if picture then screenshot(picture) end
    expect_equal(text("_timeText"), "01:00", "the fuel behind the start screen")
    tap("_playButton")
end

prepare("level-8")
set_count("Boost", 7)

-- Well
start("tractor-start.png")
drive_well(12)
screenshot("tractor-early.png")
release()
expect(tractor()[5] >= 1, "haystacks have hitched trailers")

tap("_exitButton")
local stood, fuel = tractor()[1], text("_timeText")
wait(3)
expect(tractor()[1] == stood and text("_timeText") == fuel, "all stands still behind the exit screen")
tap("_stayButton")

drive_well(30)
screenshot("tractor-long.png")
release()
drive_well(70)
release()
wait(0.5)
screenshot("tractor-offer.png")
expect(sees("Out of fuel!"), "a careful driver lasts until the tank is empty")
expect_equal(text("_costText"), "5", "the first price")
tap("_playOnButton")
expect_equal(text("_timeText"), "00:15", "the fuel that was bought")
drive_well(40)
release()
wait_for("_giveUpButton", 3)
wait(0.5)
local score, coins = tonumber(text("_playOnScoreText")), count("Coin")
expect(score >= 100, "a good ride scores well")
tap("_giveUpButton")
collect_score("tractor-score.png")
expect_equal(count("Boost"), 2, "the gems after playing on")
expect(count("Coin") > coins, "the points have paid coins")

-- Badly: nobody steers.
start()
while text("_heartsText") == "5" do wait(0.1) end
wait(0.3)
screenshot("tractor-crash.png")
expect(sees("−1"), "the lost heart rises from the wreck")
local wreck = tractor()[1]
wait(2)
expect(tractor()[1] < wreck - 4, "the tractor is put back from the fence")
wait_for("_playOnButton", 50)
wait(0.5)
expect(sees("The tractor is broken!"), "five crashes end the ride")

tap("_playOnButton")
wait(1.5)
expect(not sees("_playOnButton"), "two gems lead to the bank")
screenshot("tractor-bank.png")
set_count("Boost", 20)
tap("_closeButton")
wait(1.5)
expect_equal(text("_hardText"), "20", "the gems after the bank")
tap("_playOnButton")
expect_equal(text("_heartsText"), "1", "the heart that was bought")
wait_for("_giveUpButton", 7)
wait(0.5)
expect_equal(text("_costText"), "10", "the second price")
tap("_giveUpButton")
collect_score("tractor-score.png")
expect_equal(count("Boost"), 15, "the gems after the second ride")
