-- He harvests what is ripe, sows what is lacking, and buys more cells.

Fields = {CellsAtFirst = 4}

local known = {}  -- field's id: its number of cells, and what grows there until when

local function harvest(field)
    local cells = {}
    for row = -1, 1 do
        for column = -1, 1 do table.insert(cells, ground(field.x + (row == 0 and -column or column), field.z + row)) end
    end
    local basket = touchable("_dropCollector")
    if basket then
        sweep(basket.place, cells, 0.05)
        wait(0.3)
    end
    return sees("_seedPanel") and not sees("UIWindowInventoryUpgradeOffer")
end

local function remember(field, crops)
    known[field.id].crops, Plan.underway[field.id] = crops, {}
    for index, crop in ipairs(crops) do Plan.underway[field.id][index] = crop.good end
end

local function work(field)
    if not harvest(field) then return end
    local memory, growing = known[field.id], {}
    for _, crop in ipairs(memory.crops) do
        if crop.ripe > time_of_day() then table.insert(growing, crop) else Plan.gain(crop.good, 1) end
    end
    remember(field, growing)
    if Building.extend(field, "cells") then memory.cells = memory.cells + 1 end

    await("_seedPanel/_time")
    Plan.read_recipes(field)
    while #growing < memory.cells do
        local good = Plan.next_for(field.kind)
        if not good then return end
        table.insert(growing, {good = good, ripe = time_of_day() + (Plan.start(good) or 0)})
        remember(field, growing)
    end
end

local function has_work(field)
    local memory = known[field.id]
    for _, crop in ipairs(memory.crops) do
        if crop.ripe <= time_of_day() then return true end
    end
    return #memory.crops < memory.cells and (Plan.has_news(field) or Plan.next_for(field.kind))
end

function Fields.tend()
    for _, field in ipairs(Farm.all("Field")) do
        known[field.id] = known[field.id] or {cells = Fields.CellsAtFirst, crops = {}}
        if has_work(field) then
            Farm.go_to(field)
            if Farm.enter(field, "UIWindowField") then work(field) end
        end
    end
end
