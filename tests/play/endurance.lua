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

local function growth(times, step)
    step()
    step()
    collectgarbage()
    local before = megabytes()
    for _ = 1, times do step() end
    collectgarbage()
    return megabytes() - before
end

local in_play = growth(long_run and 60 or 5, play_a_minute)
local in_restarts = growth(long_run and 50 or 8, function()
    restart()
    wait(1)
    color({0.5, 0.5})
end)
print(("Memory grew by %.3f MB in play and by %.3f MB in restarts"):format(in_play, in_restarts))
expect(in_play < 0.3, "play keeps its memory")
expect(in_restarts < 0.3, "restarts keep their memory")
