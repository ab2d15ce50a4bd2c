-- He clears the tables, fills the queues with what is lacking, and spends his gems on longer queues.

Factories = {}

local FirstPlaces = 5  -- a level; before, he keeps his gems together

local function goods_at(...)
    local goods = {}
    for _, name in ipairs{...} do
        for _, place in ipairs(things(name)) do goods[#goods + 1] = place.picture end
    end
    return goods
end

local function clear_table()
    for _, place in ipairs(things("_table/_storage")) do
        if place.picture and not says("Menu_storage_is_full_message") then
            touch(place)
            Plan.gain(place.picture, 1)
        end
    end
    wait(0.3)
end

local function buy_place()
    if Diary.level < FirstPlaces or not sees("_buySlot") then return false end
    if number(text("_nextCost")) > Diary.gems / 3 then return false end
    Diary.gems = Diary.gems - number(text("_nextCost"))
    touch("_buySlot")
    touch("UIPopupSlotBuy/_accept")
    Diary.note("queue places")
    return await("UIWindowMix/_closeButton")
end

local function work(factory)
    clear_table()
    Plan.read_recipes(factory)
    local free = 1 + #things("Place *") - #goods_at("CurrentTask", "Place *")
    local underway = goods_at("CurrentTask", "Place *", "_table/_storage")
    Plan.underway[factory.id] = underway
    while true do
        local good = Plan.next_for(factory.kind)
        if not good or sees("UIWindowInventoryUpgradeOffer") or free <= 0 and not buy_place() then return end
        if Plan.start(good) then
            table.insert(underway, good)
            free = free - 1
        end
        if sees("UIWindowResourcesBuy") then return end  -- he has miscounted the ingredients
    end
end

function Factories.tend()
    for _, factory in ipairs(Farm.all("Factory")) do
        local underway = Plan.underway[factory.id]
        local hasIdeas = not underway or Plan.has_news(factory) or Plan.next_for(factory.kind)
        if hasIdeas or #underway > 0 then
            Farm.go_to(factory)
            if (hasIdeas or Farm.sign(factory, "_button")) and Farm.enter(factory, "UIWindowMix") then work(factory) end
        end
    end
end
