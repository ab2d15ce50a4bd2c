-- What every monkey does. `Monkey.aim` gives the place of his next prank.

include("monkey/connection")

Monkey = {look_at = look_at}

function anywhere() return {math.random(), math.random()} end

local interruptions = {
    function() key(any({"F1", "Escape", "Return", "Backspace", "Left", "Delete"})) end,
    function() write(any({"a", "Розаß", "<color=", "<size=900>"})) end,
    function() wheel(Monkey.aim(), math.random(-9, 9)) end,
    function() pinch(Monkey.aim(), 0.05, math.random() / 4, 0.05) end,
    function() resize(math.random(640, 2400), math.random(480, 1200)) end,
    function() advance(math.random()) end,
    function() wait(math.random() / 2) end,
}

function interrupt() any(interruptions)() end

-- What may come while he is in a window, in a lesson, or has a building in his hand.
local surprises = {
    function() earn("Experience", 400) end,  -- a level, and with it a lesson
    function() advance(math.random(30)) end,  -- midnight, and the ends of orders and offers
    function() speak(any{"en", "de", "ru"}) end,
    function() set_clock_forward(math.random(-50, 50)) end,
    lose_connection,
}

-- Half of the time the game closes on top of it.
function surprise()
    any(surprises)()
    if math.random(2) == 1 then any{restart, reopen, function() close_for(math.random(30)) end, change_device}() end
end

-- On one button, perhaps slightly apart, or on two.
function fumble()
    local place = Monkey.aim()
    tap_twice(place, any{place, {place[1] + math.random() / 50, place[2]}, Monkey.aim()})
end

function stroke(meanwhile)
    press(Monkey.aim())
    move(Monkey.aim(), math.random() / 8)
    meanwhile()
    move(Monkey.aim(), math.random() / 8)
    release()
end

-- Takes pairs of a weight and a move, and gives a function that makes one of the moves.
function Monkey.with_moves(moves)
    local urn = {}
    for _, move in ipairs(moves) do
        for _ = 1, move[1] do table.insert(urn, move[2]) end
    end
    return function() any(urn)() end
end

function Monkey.expect_the_farm_to_answer()
    expect_equal(mode(), "Game", "the mode once all is closed")
    wheel({0.5, 0.5}, -20)
    wait(1)
    local x, z = camera()
    drag({0.5, 0.5}, {0.4, 0.4})
    local laterX, laterZ = camera()
    if laterX == x and laterZ == z then drag({0.4, 0.4}, {0.5, 0.5}) end  -- it stood in a corner
    laterX, laterZ = camera()
    expect(laterX ~= x or laterZ ~= z, "the farm scrolls")

    for _, building in ipairs({"post_new", "EggFabric", "Henhouse"}) do  -- one may be hidden behind what was built
        local tileX, tileY = stands(building)
        Monkey.look_at(tileX, tileY)
        sounds()
        if pcall(tap, object(building)) and sounds():find("knock") then return end
    end
    expect(false, "a building answers a tap")
end
