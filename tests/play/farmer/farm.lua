-- He knows what stands where on his farm, and drags the view there.

Farm = {}

local LongestDrag = 7  -- tiles

-- All of these types ("Field", "House", …), the oldest first. `x` and `z` are the middle.
function Farm.all(...)
    local wanted, found = {}, {}
    for _, type in ipairs{...} do wanted[type] = true end
    for _, id in ipairs(objects()) do
        local type, width, depth = shape(id)
        if wanted[type] then
            local x, z, turned, kind = stands(id)
            if turned then width, depth = depth, width end
            table.insert(found, {id = id, kind = kind, x = x + width / 2, z = z + depth / 2})
        end
    end
    table.sort(found, function(a, b) return a.id < b.id end)
    return found
end

function Farm.go_to(spot)
    Popups.clear()
    for _ = 1, 15 do
        local x, z = camera()
        local dx, dz = spot.x - x, spot.z - z
        local way = math.sqrt(dx ^ 2 + dz ^ 2)
        if way < 1.5 then return end
        local half = math.min(way, LongestDrag) / way / 2
        sweep(ground(x + dx * half, z + dz * half), {ground(x - dx * half, z - dz * half)})
        local laterX, laterZ = camera()
        if math.abs(laterX - x) + math.abs(laterZ - z) < 0.3 then return end  -- the edge of the map
    end
end

-- The thing of this name that hangs over the building.
function Farm.over(building, name)
    local foot = ground(building.x, building.z)
    local x, y = foot[1], foot[2] - 0.15
    local thing = nearest(things(name), {x, y})
    if thing and math.abs(thing.place[1] - x) < 0.04 and math.abs(thing.place[2] - y) < 0.2 then return thing end
end

-- What its orb says: "_button" for goods that are ready, "_working" or "_noWorker".
function Farm.sign(building, face)
    return Farm.over(building, ("Orb of %s/%s"):format(building.kind, face))
end

function Farm.touch(building)
    Hands.reach_out()
    tap(object(building.id))
end

-- Opens its window, and says whether somebody works there.
function Farm.enter(building, window)
    local function open()
        local orb = Farm.sign(building, "_*")
        if orb and orb.touchable then touch(orb) else Farm.touch(building) end
        return watch(function() return sees(window) end, 2)
    end
    expect(open() or open(), building.kind .. " opens")  -- a worker may have walked under the first tap
    wait(window == "UIWindowMix" and 0.5 or 1)
    return Workers.staff()
end
