-- An hour of play (five minutes in the short form) and a number of restarts keep their memory.
stage("yard")
local function play_a_minute()
    for _ = 1, 4 do
        tap("Blue House")
        drag({0.3, 0.5}, {0.6, 0.6})
        wheel({0.5, 0.5}, -1)
        wait(6)
        wheel({0.5, 0.5}, 0.8)
        wait(6)
        drag({0.6, 0.6}, {0.3, 0.5})
        wait(1.7)
    end
    sounds()
    color({0.5, 0.5})
end

-- The least of some frames: now and then the graphics driver holds a buffer of up to a megabyte for a moment.
local function memory()
    local least = math.huge
    for _ = 1, 12 do
        wait(0.3)
        color({0.5, 0.5})
        collectgarbage()
        least = math.min(least, megabytes())
    end
    return least
end

local most = 0.3

local function growth(times, step)
    step()
    step()
    local function round()
        local before = memory()
        for _ = 1, times do step() end
        return memory() - before
    end
    -- The driver may also keep such a buffer for good. That happens once, and a leak in every round.
    local grown = round()
    return grown < most and grown or round()
end

local in_play = growth(long_run and 60 or 5, play_a_minute)
local in_restarts = growth(long_run and 50 or 8, function()
    restart()
    wait(1)
    color({0.5, 0.5})
end)
print(("Memory grew by %.3f MB in play and by %.3f MB in restarts"):format(in_play, in_restarts))
expect(in_play < most, "play keeps its memory")
expect(in_restarts < most, "restarts keep their memory")
