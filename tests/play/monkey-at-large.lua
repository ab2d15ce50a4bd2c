-- The monkey is let loose on a new farm with its lessons, on a middling and on the finished one. He aims at whatever
-- can be touched, so he gets into every window. Afterwards the farm answers, no lock is left, and nothing is owed.

include("monkey/pranks")
-- The farmer tidies up after him, and gives back the words that he does without.
local words = {prepare, count, set_count, reach_level, earn}
include("farmer/chores")
prepare, count, set_count, reach_level, earn = table.unpack(words)
Diary.level = math.huge

local Rounds, Pranks = long_run and 15 or 1, 200
local windows = {}

local function in_sight()
    if on_top() ~= "" then return on_top() .. any{"/*", "/_*"} end
    return any{"_button*", "_button*", "_*", "UIOrb*", "Orb of *", "so id*"}
end

function Monkey.aim()
    if sees("PreloaderScreen") then return anywhere() end
    windows[on_top()] = true
    local shown = hand()
    if shown and math.random(2) == 1 then return shown[1] end
    local targets = {}
    for _, thing in ipairs(math.random(8) > 1 and things(in_sight()) or {}) do
        local x, y = table.unpack(thing.place)
        if thing.touchable and math.min(x, y, 1 - x, 1 - y) > 0 then table.insert(targets, thing.place) end
    end
    return #targets > 0 and any(targets) or anywhere()
end

local function wander()
    if sees("PreloaderScreen") or is_playing() or on_top() ~= "" or lesson_running() then return end
    local x, z = stands(any(objects()))
    Monkey.look_at(x, z)
end

local prank = Monkey.with_moves{
    {50, function() hold(Monkey.aim(), 0); wait(math.random() / 2) end},
    {15, function() hold(Monkey.aim(), 0) end},
    {8, fumble},
    {2, function() hold(Monkey.aim(), 1.2) end},
    {8, function() stroke(function() end) end},
    {3, function() stroke(interrupt) end},
    {8, interrupt},
    {5, wander},
    {2, surprise},
}

-- Who has begun to rub the truck yard clean must finish it.
local function finish_rubbing()
    if lock_left() == "" or not watch(function() return sees("Rub the mud away!") end, 6) then return end
    for z = 213, 215.6, 0.4 do drag(ground(211.2, z), ground(216.8, z), 0.3) end
    wait(2.5)
end

local function expect_the_farm_back()
    resize(1600, 900)
    speak("en")
    for triesLeft = 9, 0, -1 do  -- lessons and offers may have been waiting for the free screen
        wait(2)
        if is_playing() then Fair.leave() end
        finish_rubbing()
        Popups.clear()
        wait(1)
        local answers, why = pcall(function()
            expect_equal(lock_left(), "", "the lock that is left")
            Monkey.expect_the_farm_to_answer()
        end)
        if answers then return end
        if triesLeft == 0 then error(why, 0) end
    end
end

local function expect_true_counters()
    for item, counter in pairs{Coin = "_coinsCountPanel", Boost = "_boostCountPanel"} do
        expect_equal(text(counter .. "/_countText"):gsub("%D", ""), tostring(count(item)), "what is shown of " .. item)
    end
end

local function let_loose(farm, make)
    allow_devkeys(true)
    device(farm)
    make()
    allow_devkeys(false)
    for _ = 1, Rounds do
        for _ = 1, Pranks do prank() end
        color({0.5, 0.5})  -- whatever state it is in can be drawn
        expect_the_farm_back()
        expect_true_counters()
        expect_no_debts()
        expect_save_survives()
        expect_farm_in_order()
        expect_workers_in_order()
    end
    screenshot(("monkey-%s.png"):format(farm))
end

shuffle()
frame_rate(20)
deliver_mail()
make_offers()
give_quests()
give_hints()
let_loose("middling", function()
    prepare("level-8")
    teach()  -- those of the next levels
end)
let_loose("new", function() end)
let_loose("finished", function()
    prepare("top")
    set_count("Boost", 2000)
end)

local names = {}
for name in pairs(windows) do table.insert(names, name) end
table.sort(names)
print("He has been in" .. table.concat(names, " "))
expect(#names > (long_run and 30 or 10), "he gets around")
