-- Someone who taps, drags and types at random, and never waits for anything to end, cannot get the game stuck.
stage("yard")
local function any(choices) return choices[math.random(#choices)] end
local function anywhere() return {math.random(), math.random()} end

local devkeys = {
    "Gallery", "Gallery", "Gallery", "Credits", "Three windows", "Large window", "Highlight house", "Connection",
    "New version", "Question", "Warning", "Bank error", "Notice", "Wait for server", "English", "German", "Russian",
    "Gift box", "Reward", "Busy factory", "Idle factory", "Order board",
}
local things = {
    "_closeButton", "_confirmButton", "_cancelButton", "_okButton", "_reconnect", "_turnPage", "_field", "_switch",
    "_knob", "_handle", "LongList", "SnapList", "EggCell/Image", "Accepting", "Refusing", "Vanishing", "Blue House",
    "_buttonExp", "_buttonOk", "_buttonGet", "Order 2", "_acceptButton", "Recipe_Bread", "_recipePanel",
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

local interruptions = {
    function() key(any({"F1", "Escape", "Return", "Backspace", "Left", "Delete"})) end,
    function() write(any({"a", "Розаß", "<color=", "<size=900>"})) end,
    function() wheel(somewhere(), math.random(-9, 9)) end,
    function() pinch(somewhere(), 0.05, math.random() / 4, 0.05) end,
    function() resize(math.random(640, 2400), math.random(480, 1200)) end,
    function() advance(math.random()) end,
    function() wait(math.random() / 2) end,
}

local function interrupt() any(interruptions)() end

local function stroke(meanwhile)
    press(somewhere())
    move(somewhere(), math.random() / 8)
    meanwhile()
    move(somewhere(), math.random() / 8)
    release()
end

local moves = {
    {30, function() hold(somewhere(), 0) end},
    {8, function() local place = somewhere(); hold(place, 0); hold(place, 0) end},
    {12, function() stroke(function() end) end},
    {8, function() stroke(interrupt) end},
    {20, interrupt},
    {12, function() pcall(devkey, any(devkeys)) end},  -- on a narrow screen it may be out of reach
    {1, function() any({restart, function() stroke(restart) end})() end},
}
local urn = {}
for _, move in ipairs(moves) do
    for _ = 1, move[1] do table.insert(urn, move[2]) end
end

local function expect_the_farm_back()
    resize(1600, 900)
    wait(3.5)
    for _ = 1, 20 do
        if not sees("_closeButton") and not sees("MainBackground") and not sees("_buttonGet") then break end
        if not (pcall(tap, "_closeButton") or pcall(tap, "_buttonGet") or pcall(tap, "_buttonOk")) then tap({0.005, 0.5}) end
        wait(0.6)
    end
    expect(not sees("MainBackground"), "everything can be closed")
    wait(0.5)
    if sees("_editModeCloseButton") then tap("_editModeCloseButton") end

    wheel({0.5, 0.5}, -20)
    wait(1)
    local x, z = camera()
    drag({0.5, 0.5}, {0.4, 0.4})
    local laterX, laterZ = camera()
    if laterX == x and laterZ == z then drag({0.4, 0.4}, {0.5, 0.5}) end  -- it stood in a corner
    laterX, laterZ = camera()
    expect(laterX ~= x or laterZ ~= z, "the farm scrolls")

    for _ = 1, 200 do
        if sees("Blue House") and pcall(tap, "Blue House") and sounds():find("knock") then return end
        drag(anywhere(), anywhere(), 0.05)
    end
    expect(false, "a house answers a tap")
end

for _ = 1, long_run and 100 or 12 do
    for _ = 1, 200 do any(urn)() end
    color({0.5, 0.5})  -- whatever state it is in can be drawn
    sounds()
    expect_the_farm_back()
end
