-- He sends the heroes to the neighbours who ask, lets them clear his land, and collects what they have earned.

Heroes = {}

local Menu = "UIContextMenuHeroes"
local Home = {x = 222, z = 205}
local FirstHero, TriesToClear = 3, 3  -- a level; in one visit

local tools = {}    -- kind of blocker: what clearing it takes
local started = {}  -- blocker's id: true
local fenced = {}   -- blocker's id: the number of plots that he had when it stood on locked land

-- In the open menu: sends the first hero who can go. Gives whether one has gone, and what the job takes.
local function send()
    await(Menu .. "/Hero *")
    for _, card in ipairs(things(Menu .. "/Hero *")) do
        if not sees(card.name .. "/Unavailable") then
            touch(card)
            local button = await(card.name .. "/_beginButton")
            local held, needed = number(button.text)
            local cost = needed and {good = button.picture, count = needed}
            if cost and held < needed then return false, cost end
            touch(button)
            if cost then Plan.gain(cost.good, -needed) end
            wait(0.5)
            return true, cost
        end
    end
end

local function collect(place)
    local ready = Farm.over(place, "_buttonReady")
    if not ready then return false end
    touch(ready)
    wait(3)  -- the hero's card comes for the experience
    return true
end

local function help_neighbours()
    local wishes = {}
    for _, house in ipairs(Farm.all("House", "Communal")) do
        Farm.go_to(house)
        local call = not collect(house) and Farm.over(house, "UIOrbNewTask")
        if call and call.touchable then
            touch(call)
            local isSent, cost = send()
            if isSent then Diary.note("jobs") else wishes[#wishes + 1] = cost end
        end
    end
    Plan.wishes.heroes = wishes
end

local function distance(a, b) return math.sqrt((a.x - b.x) ^ 2 + (a.z - b.z) ^ 2) end

local function clear(blocker, blockers)
    Farm.go_to(blocker)
    if pcall(Farm.touch, blocker) and watch(function() return sees(Menu) end, 1.5) then
        started[blocker.id], tools[blocker.kind] = send()
        return
    end
    for _, other in ipairs(blockers) do
        if distance(other, blocker) < 4 then fenced[other.id] = Land.plots end
    end
end

local function clear_land()
    local blockers, tries = Farm.all("Trash"), TriesToClear
    table.sort(blockers, function(a, b) return distance(a, Home) < distance(b, Home) end)
    for _, blocker in ipairs(blockers) do
        local tool = tools[blocker.kind]
        if started[blocker.id] then
            Farm.go_to(blocker)
            if collect(blocker) then Diary.note("cleared") end
        elseif tries > 0 and fenced[blocker.id] ~= Land.plots and (not tool or Plan.has(tool.good) >= tool.count) then
            tries = tries - 1
            clear(blocker, blockers)
        end
    end
end

-- A cottage takes one of each material, and gets another bed.
local function extend_a_house()
    for _, material in ipairs{"Planks", "Wallpapers", "Paintbrush"} do
        if Plan.has(material) < 3 then return end
    end
    for _, house in ipairs(Farm.all("House")) do
        if house.kind == "House_01_small" then
            Farm.go_to(house)
            if not Farm.over(house, "UIOrb*") and pcall(Farm.touch, house) then
                if not watch(function() return touchable("_upgradeButton") end, 1.5) then return end
                touch("_upgradeButton")
                if send() then Diary.note("extensions") end
                return
            end
        end
    end
end

function Heroes.employ()
    if Diary.level < FirstHero then return end
    help_neighbours()
    if Diary.is_due("extend a house", 2) then extend_a_house() end
    if Diary.is_due("clear land", 1) then clear_land() end
end

-- A level costs goods. He makes what is missing rather than buy it.
function Heroes.train()
    if Diary.level < FirstHero or not Diary.is_due("train heroes", 1) then return end
    touch("_buttonWorkers")
    touch("Heroes")
    wait(0.6)
    Plan.wishes.training = {}
    for _, button in ipairs(things("_levelButton")) do
        touch(button)
        wait(0.8)
        if sees("UIWindowResourcesBuy") then
            for _, missing in ipairs(things("UIWindowResourcesBuy/_items")) do
                local good = missing.picture
                table.insert(Plan.wishes.training, {good = good, count = Plan.has(good) + number(missing.text)})
            end
            touch("UIWindowResourcesBuy/_closeButton")
        else
            Diary.note("hero levels")
        end
        wait(1.5)
    end
end
