-- How he looks and touches. Words that give something, or tell what no screen shows, are taken from him.

for _, word in ipairs{"count", "level", "set_count", "reach_level", "earn", "bring_in", "script", "prepare", "put",
                      "start_placing", "look_at", "add_worker", "assign", "queue", "sow", "collect_all", "ready"} do
    _G[word] = nil
end

Hands = {taps = 0}

local Patience, Glance = 4, 0.1

-- The first whole number in a text such as "2 500" or "12/60", and the one behind a stroke.
function number(caption)
    local first, second = caption:gsub("(%d)[ \u{a0}]+(%d%d%d)%f[%D]", "%1%2"):match("(%d+)%s*/?%s*(%d*)")
    return tonumber(first), tonumber(second)
end

function touchable(name)
    for _, thing in ipairs(things(name)) do
        if thing.touchable then return thing end
    end
end

-- Gives what `look` gives as soon as that is something, or nil after so many seconds.
function watch(look, seconds)
    for _ = 1, (seconds or Patience) / Glance do
        local found = look()
        if found then return found end
        wait(Glance)
    end
    return look()
end

local function distance(a, b) return math.sqrt((a[1] - b[1]) ^ 2 + (a[2] - b[2]) ^ 2) end

function nearest(list, place)
    table.sort(list, function(a, b) return distance(a.place, place) < distance(b.place, place) end)
    return list[1]
end

-- Waits until the thing can be touched and has come to rest.
function await(name)
    local before
    return watch(function()
        local last, thing = before, touchable(name)
        before = thing
        return thing and last and distance(thing.place, last.place) < 0.004 and thing
    end) or error(("'%s' does not come within reach"):format(name), 0)
end

-- Before each touch; `place` is where he means to tap. A lesson ends the chore, which is begun again after it.
function Hands.reach_out(place)
    if Lessons.call() then error("a lesson calls", 0) end
    if Hands.mischance then Hands.mischance(place) end
    Hands.taps = Hands.taps + 1
end

-- Takes a name, a place, or one of `things`.
function touch(what)
    if type(what) == "string" then what = await(what) end
    Hands.reach_out(what.place or what)
    tap(what.place or what)
end

function sweep(from, places, seconds)
    Hands.reach_out()
    press(from)
    for _, place in ipairs(places) do move(place, seconds or 0.1) end
    wait(0.2)
    release()
end

-- Drags a list towards its end (1) or its start (-1), and waits until it rests. Says whether it has moved.
function scroll(list, entries, way)
    local function view()
        local last = table.remove(things(entries))
        return last and ("%s %.4f %.4f"):format(last.picture, table.unpack(last.place))
    end
    local left, top, right, bottom = area(list)
    local y = bottom - (list:find("^Page") and 0.3 or 0.05)  -- the shop has a scroll bar along its foot
    local ends = list:find("_scrollRect") and {{right - 0.1, y}, {left + 0.2, y}}
                                           or {{left + 0.3, bottom - 0.08}, {left + 0.3, top + 0.15}}
    local before, now = view(), nil
    sweep(ends[way > 0 and 1 or 2], {ends[way > 0 and 2 or 1]}, 0.2)
    repeat
        local last = now
        wait(0.3)
        now = view()
    until now == last
    return now ~= before
end

-- Hands each entry of a list that shows whole to `look`, until that gives something. An entry may come twice.
function browse(list, entries, look)
    local left, top, right, bottom = area(list)
    local axis, first, last = 2, top, bottom
    if list:find("_scrollRect") then axis, first, last = 1, left, right end
    repeat
        local goesOn = false
        for _, entry in ipairs(things(entries)) do
            local before, behind = entry.place[axis] - first, last - entry.place[axis]
            local found = math.min(before, behind) > 0.055 and look(entry)
            if found then return found end
            goesOn = goesOn or behind < 0.11
        end
    until not (goesOn and scroll(list, entries, 1))
end
