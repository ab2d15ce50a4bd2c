-- What he keeps in mind: what he has, what is being made, what is asked for, and how things are made.

Plan = {
    stock = {},     -- good: count
    room = 60,      -- of the whole storage
    underway = {},  -- building's id: list of goods
    wishes = {},    -- one of the `Askers`: list of {good, count}, the most pressing first
    recipes = {},   -- good: list of {good, count}
    goods = {},     -- all that he can make, as he came to know them
    makers = {},    -- good: the kind of building
}

local RoomAtFirst, LargestReserve = Plan.room, 12
local Askers = {"journal", "trucks", "orders", "heroes", "training", "chores"}  -- the first is served first

-- Until the first enlargement he hoards. That fills the storage, and its lesson comes.
function Plan.has_been_full() return Plan.room > RoomAtFirst end

-- The number of goods above which he sells.
function Plan.too_full() return Plan.room * (Plan.has_been_full() and 0.85 or 1.2) end

function Plan.has(good) return Plan.stock[good] or 0 end

function Plan.gain(good, count) Plan.stock[good] = math.max(Plan.has(good) + count, 0) end

function Plan.learn(good, maker, ingredients)
    if not Plan.recipes[good] then table.insert(Plan.goods, good) end
    Plan.recipes[good], Plan.makers[good] = ingredients, maker
end

-- A little of everything lies ready for the next order, and more of what comes from fields and animals.
local function reserve(good)
    local share = (Plan.has_been_full() and 0.3 or 0.6) * Plan.room / #Plan.goods
    return math.floor(#Plan.recipes[good] == 0 and 2 * share + 1 or share + 0.5)
end

-- Shares out what he has and what is coming. Gives what could be started now for the rest, as a list of goods with the
-- most pressing first, and what nobody needs, by good.
function Plan.reckon()
    local spare, coming, toStart, free = {}, {}, {}, Plan.too_full()
    for good, count in pairs(Plan.stock) do spare[good], free = count, free - count end
    for _, goods in pairs(Plan.underway) do
        for _, good in ipairs(goods) do coming[good], free = (coming[good] or 0) + 1, free - 1 end
    end

    local function take(from, good)
        from[good] = from[good] or 0
        if from[good] == 0 then return false end
        from[good] = from[good] - 1
        return true
    end
    -- Says whether so many lie in the storage.
    local function need(good, count)
        local isAtHand = true
        for _ = 1, count do
            if not take(spare, good) then
                isAtHand = false
                if not take(coming, good) then
                    local parts, canStart = Plan.recipes[good] or {}, true
                    for _, part in ipairs(parts) do canStart = need(part.good, part.count) and canStart end
                    if #parts == 0 then free = free - 1 end
                    if canStart and (free > 0 or #parts > 0) then table.insert(toStart, good) end
                end
            end
        end
        return isAtHand
    end

    free = free + Plan.room / 4  -- what is asked for will soon leave again
    for _, asker in ipairs(Askers) do
        for _, wish in ipairs(Plan.wishes[asker] or {}) do need(wish.good, wish.count) end
    end
    free = free - Plan.room / 4
    for layer = 1, LargestReserve do
        for _, good in ipairs(Plan.goods) do
            if reserve(good) >= layer then need(good, 1) end
        end
    end
    return toStart, spare
end

-- The most pressing good that a building of this kind could start now.
function Plan.next_for(kind)
    for _, good in ipairs((Plan.reckon())) do
        if Plan.makers[good] == kind then return good end
    end
end

-- The row of recipes that fields and factories share.

local Row = "_recipePanel/_scrollRect"
local readAt = {}  -- kind of building: his level when he last read its recipes

function Plan.has_news(building) return readAt[building.kind] ~= Diary.level end

function Plan.read_recipes(building)
    if not Plan.has_news(building) then return end
    browse(Row, Row .. "/Recipe_*", function(card)
        if not sees(card.name .. "/_facts") then return end
        local ingredients = {}
        for _, cell in ipairs(things(card.name .. "/_infoItemPrefab")) do
            table.insert(ingredients, {good = cell.picture, count = tonumber(cell.text:match("%d+$"))})
        end
        Plan.learn(card.picture, building.kind, ingredients)
    end)
    readAt[building.kind] = Diary.level
end

-- Taps the good's card, and gives the seconds that it says. A worker's own recipe may have left with him, so where the card
-- is not to be found, all of them are read again.
function Plan.start(good)
    local name = "Recipe_" .. good
    local card = touchable(name .. "/_time")
    for _, way in ipairs{1, -1} do
        if not card and scroll(Row, Row .. "/Recipe_*", way) then card = touchable(name .. "/_time") end
    end
    if not card then
        readAt[Plan.makers[good]], Plan.makers[good] = nil, nil
        return
    end
    touch(card)
    for _, part in ipairs(Plan.recipes[good]) do Plan.gain(part.good, -part.count) end
    local function units(unit) return card.text:match("(%d+) " .. unit) or 0 end
    return units("h") * 3600 + units("min") * 60 + units("s")
end
