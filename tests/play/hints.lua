-- An idle player gets the right hint from the right worker, and two taps lead to the work.

local Orb = "TutorialHintOrb"
local Herder, Cook = 1, 2

local function watch(worker)
    local x, z = worker_stands(worker)
    look_at(x, z)
end

local function await_hint(wanted, teller)
    for _ = 1, 60 do
        if hint() ~= "" then break end
        wait(0.5)
    end
    wait(0.5)
    local id, worker = hint()
    expect_equal(id, wanted, "the hint")
    expect_equal(worker, teller or worker, "who tells it")
    expect(sees(Orb .. "/_bubbleObject"), "it is folded")
end

local function unfold()
    step(Orb, 0.5)
    expect(sees(Orb .. "/_text"), "a tap unfolds its words")
end

local function accept(place)
    unfold()
    step(Orb, 2)
    expect(not sees(Orb) and hint() == "", "an accepted hint is gone")
    expect(pointed():find(place, 1, true), ("the pointer is at %s, not at '%s'"):format(place, pointed()))
end

local function follow()
    local _, x, y = pointed()
    step({x, y}, 1)
end

local function applies(id)
    wait(1.1)
    return hint_applies(id)
end

frame_rate(20)
give_hints()
script("clearStorage()")
set_count("Coin", 0)
local kitchen = objects("EggFabric")[1]
advance(1)

-- The hens have laid: their herder says so, but only to a player who has been idle.
watch(Herder)
step("_buttonStorage", 25)
expect_equal(hint(), "", "the hint beneath a window")
close_everything()
wait(10)
expect_equal(hint(), "", "the hint soon after a window")
await_hint("CollectFromPasture", Herder)
screenshot("hint-folded.png")

-- Left alone it folds up, goes, and comes back after its delay.
unfold()
screenshot("hint-open.png")
wait(6.5)
expect(sees(Orb .. "/_bubbleObject") and not sees(Orb .. "/_text"), "it has folded up again")
wait(15)
expect(not sees(Orb), "an ignored hint goes")
wait(15)
expect_equal(hint(), "", "the hint before its delay is over")
await_hint("CollectFromPasture", Herder)

accept("Henhouse")
follow()
follow()
expect(count("Egg") > 0, "the hint has led to the eggs")
close_everything()
wait(1)
for _, event in ipairs {"ReminderShow", "ReminderOpen", "ReminderAccept", "ReminderComplete"} do
    expect(reported():find(event .. "[^\n]*CollectFromPasture"), event .. " is reported")
end

-- The cook has eggs and nothing to do. Once he has, his hint goes, and leaves another find's pointer alone.
script("clearStorage()")
free_worker(Herder)
set_count("Egg", 1)
watch(Cook)
await_hint("StartProductionDevice", Cook)
show_me("SceneObject", "EggFabric", 0)
set_count("Egg", 0)
wait(1.5)
expect(not sees(Orb), "a hint that no longer applies is withdrawn")
expect(pointed() ~= "", "the other pointer stays")

-- A worker who is freed takes his hint along.
set_count("Egg", 1)
watch(Cook)
await_hint("StartProductionDevice", Cook)
drag({0.25, 0.75}, {0.25, 0.55})
unfold()
expect(select(2, area(Orb .. "/_text")) > 0.13, "its words keep clear of the counters")
free_worker(Cook)
wait(0.2)
expect(not sees(Orb), "a freed worker's hint is gone")
assign(Cook, kitchen)

-- Of two that are due, the more urgent is told; by anybody, since it is nobody's building.
local site = put("Construction_Windmill")
advance(1)
wait(2)
watch(Cook)
script("forceHint('')")
await_hint("CompleteBuild")
accept("UIOrbBuildingConstruction")
take_away(site)

-- What each of the others looks for: it applies after the first deed, and no longer after the second.
prepare("level-8")
script("clearStorage()")
set_count("Coin", 0)
local field = put("Field")
assign(Herder, objects("Henhouse")[1])
local function has(item, amount) return function() set_count(item, amount) end end
local function ripen_field()
    set_count("Coin", 100)
    while ready(field) == 0 and pcall(sow, field, "Recipe_Wheat") do end
    advance(1)
end
local function fill_table()
    set_count("Egg", 20)
    for _ = 1, 8 do
        pcall(queue, kitchen, "Recipe_EggBoiled")
        advance(1)
    end
end
for _, case in ipairs {
    {"BuyAnimal", has("Coin", 20000), has("Coin", 0)},
    {"BuyFieldCell", has("Coin", 20000), has("Coin", 0)},
    {"BuildHouse", has("Coin", 20000), has("Coin", 0)},
    {"RequestBoard", function() pin_order(1, {"Cheese"}) set_count("Cheese", 2) end, has("Cheese", 1)},
    {"StartTruckRequest", function() script("salesRequest({'Corn'})") set_count("Corn", 20) end, has("Corn", 0)},
    {"StartProductionField", function() set_count("Coin", 100) assign(0, field) end, ripen_field},
    {"CollectFromDevice", fill_table, has("Wheat", 1000)},
    {"CollectFromField", has("Wheat", 0), function() collect_all(field) end},
} do
    local id, begin, finish = table.unpack(case)
    expect(not applies(id), id .. " has no reason yet")
    begin()
    expect(applies(id), id .. " applies")
    finish()
    expect(not applies(id), id .. " is withdrawn")
end

-- A seasoned player is left in peace.
expect(applies("CollectFromDevice"), "work waits")
reach_level(9)
expect(not applies("CollectFromDevice"), "hints end with level 8")
