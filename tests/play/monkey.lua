-- Someone who taps, drags and types at random, and never waits for anything to end, cannot get the game stuck, nor
-- the farm out of order.
include("monkey/pranks")
shuffle()
prepare("level-8")
set_count("Coin", 1000000)
set_count("Boost", 10000)

local devkeys = {
    "Gallery", "Gallery", "Gallery", "Credits", "Three windows", "Large window", "Highlight house", "Connection",
    "New version", "Question", "Warning", "Bank error", "Notice", "Wait for server", "English", "German", "Russian",
    "Gift box", "Reward",
}
local things = {
    "_closeButton", "_confirmButton", "_cancelButton", "_okButton", "_reconnect", "_turnPage", "_field", "_switch",
    "_knob", "_handle", "LongList", "SnapList", "EggCell/Image", "Accepting", "Refusing", "Vanishing",
    "_buttonExp", "_buttonOk", "_buttonGet", "_buttonRequests", "Order 2", "_acceptButton", "_removeButton", "Recipe_Bread", "_recipePanel",
    "Accept", "Cancel", "Rotate", "_editModeButton", "_editModeCloseButton",
}

-- Half of the time it aims, or it would seldom hit anything small.
local function somewhere()
    local thing = any(things)
    for _ = 1, math.random(0, 1) * 6 do
        if sees(thing) then return middle(thing) end
        thing = any(things)
    end
    return anywhere()
end

local function devkey(name)
    if not sees("DevkeysWindow") then key("F1") end
    wheel({0.5, 0.5}, 100)
    tap(name)
end

Monkey.aim = somewhere

-- Chance alone would hardly ever build something, or hold still for long enough to pick it up.
local function visit()
    local kinds = {"Barn", "Henhouse", "Bakery", "Bench", "Construction_Bakery", "Construction_House_01_small"}
    local ids = objects(any(kinds))
    local id = any(#ids > 0 and ids or objects())
    local x, y = stands(id)
    look_at(x + 1, y + 0.5)
    return ground(x + 1, y + 0.5)
end

local function decide()
    for _ = 1, math.random(0, 3) do
        local button = any({"Rotate", "Accept", "Accept", "Cancel"})
        if sees(button) then hold(middle(button), 0) end
        wait(math.random() / 4)
    end
end

local function carry()
    press(visit())
    wait(1.2)
    move(anywhere(), 0.1)
    any({release, release, function() interrupt(); release() end})()
    decide()
end

local function build()
    local site, building = table.unpack(any({
        {"Construction_Bakery", "Bakery"}, {"Construction_House_01_small", "House_01_small"}, {"Bench", "Bench"},
        {"Construction_Barbershop_1", "Barbershop"},
    }))
    script(("CreateSceneObject('%s', '%s', 0, 0)"):format(site, building))
    wait(0.4)
    decide()
end

local prank = Monkey.with_moves{
    {3, carry},
    {3, build},
    {3, function() hold(visit(), 0) end},
    {30, function() hold(somewhere(), 0) end},
    {8, fumble},
    {12, function() stroke(function() end) end},
    {8, function() stroke(interrupt) end},
    {20, interrupt},
    {12, function() pcall(devkey, any(devkeys)) end},  -- on a narrow screen it may be out of reach
    {1, function() any({surprise, function() stroke(restart) end})() end},
}

-- Says whether there was anything to close.
local function close_something()
    if choose_farm() then return true end
    for _, button in ipairs{
        "_closeButton", "_reconnect", "_buttonGet", "_buttonOk", "Cancel", "_editModeCloseButton",
    } do
        if sees(button) and pcall(tap, button) then return true end
    end
    local needsTap = sees("MainBackground") or lock_left() ~= ""  -- or a new hero is being introduced
    if needsTap then hold({0.005, 0.5}, 0) end
    return needsTap
end

local function expect_the_farm_back()
    resize(1600, 900)
    wait(3.5)
    for _ = 1, 40 do
        if not close_something() then break end
        wait(1.5)  -- a window may have been waiting for the free screen
    end
    expect(not sees("MainBackground"), "everything can be closed")
    Monkey.expect_the_farm_to_answer()
end

local function layout()
    local lines = {}
    for _, id in ipairs(objects()) do table.insert(lines, ("%d %d %d %s %s"):format(id, stands(id))) end
    table.sort(lines)
    return table.concat(lines, "\n")
end

local countAtFirst = #objects()
for _ = 1, long_run and 100 or 8 do
    for _ = 1, 200 do
        prank()
        if sees("_splashImage") then wait(2) end  -- it has hit the developer key that restarts
    end
    color({0.5, 0.5})  -- whatever state it is in can be drawn
    expect_the_farm_back()
    expect_farm_in_order()
end

local left = layout()
screenshot("monkey.png")
expect(#objects() > countAtFirst, "the monkey has built something")
restart()
expect(layout() == left, "the farm is found again as it was left")
expect_farm_in_order()
