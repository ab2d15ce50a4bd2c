-- How the fair's games are played, by pointer alone.

-- Cake Bake

Up, Right, Down, Left = {0, 1}, {1, 0}, {0, -1}, {-1, 0}

function swipe(way)
    drag({0.5, 0.5}, {0.5 + way[1] * 0.05, 0.5 - way[2] * 0.08}, 0.05)
    wait(0.15)
end

-- The levels of the pastries, by column and row.
function read_tray()
    local tray = {}
    for column = 1, 4 do
        tray[column] = {}
        for row = 1, 4 do tray[column][row] = pastry_at(column, row) end
    end
    return tray
end

-- The tray after a swipe, and the levels of the pastries that it merges, squared and summed; nil where nothing moves.
function swiped(tray, way)
    local after, sum, moves = {{}, {}, {}, {}}, 0, false
    for line = 1, 4 do
        local settled, mayMerge = {}, false
        for place = 1, 4 do
            local along = way[1] + way[2] > 0 and 5 - place or place
            local level = way[1] ~= 0 and tray[along][line] or tray[line][along]
            if level > 0 and mayMerge and level == settled[#settled] and level < 7 then
                settled[#settled], sum, moves, mayMerge = level + 1, sum + level ^ 2, true, false
            elseif level > 0 then
                table.insert(settled, level)
                moves, mayMerge = moves or #settled < place, true
            end
        end
        for place = 1, 4 do
            local along = way[1] + way[2] > 0 and 5 - place or place
            if way[1] ~= 0 then after[along][line] = settled[place] or 0 else after[line][along] = settled[place] or 0 end
        end
    end
    if moves then return after, sum end
end

-- Hay Ride

Stick = {0.7, 0.7}
local Steering = 3.2 / 5  -- radians for each unit driven, about

-- The camera looks along +x +z, from 52 degrees above.
function steer(angle)
    local x, z = math.cos(angle), math.sin(angle)
    move({Stick[1] + 0.045 * (x - z), Stick[2] - 0.045 * (x + z) * 0.79 * 16 / 9}, 0.05)
end

-- How good it is to steer there: far from a crash, and soon at something to collect.
local function merit(angle, goals, sight)
    local x, z, toX, toZ = table.unpack(tractor())
    local heading, nearest = math.atan(toZ, toX), math.huge
    for step = 1, sight do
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

-- Where to steer for somebody who looks so many half units ahead.
function best_way(sight)
    local best, bestMerit, goals = 0, -math.huge, goals_ahead()
    for turn = 1, 16 do
        local value = merit(turn * math.pi / 8, goals, sight or 10)
        if value > bestMerit then best, bestMerit = turn * math.pi / 8, value end
    end
    return best
end

-- Holds the stick when the time is over.
function drive_well(seconds)
    press(Stick)
    for _ = 1, seconds * 10 do
        if sees("_playOnButton") then break end
        steer(best_way())
        wait(0.05)
    end
end

-- Chop Chop

Table = {0.5, 0.7}

-- Whether none of these types of blockers comes under the knife, for somebody who reckons with so much more way.
function is_clear(feared, more)
    local near = (text("_comboText") == "1" and 1 or 0.65) + (more or 0)
    for _, blocker in ipairs(feared) do
        if way_to(blocker) <= near then return false end
    end
    return true
end
