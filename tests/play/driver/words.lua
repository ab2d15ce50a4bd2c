-- The words of scenarios that are made of simpler ones.

function expect(holds, what)
    if not holds then error("expected that " .. what, 2) end
end

function expect_equal(actual, wanted, what)
    if actual ~= wanted then error(("%s is '%s', not '%s'"):format(what, tostring(actual), tostring(wanted)), 2) end
end

function expect_near(actual, wanted, tolerance, what)
    if math.abs(actual - wanted) > tolerance then error(("%s is %g, not about %g"):format(what, actual, wanted), 2) end
end

-- Makes a word blame the scenario's line that said it, not its own.
local function word(steps)
    return function(...)
        local worked, why = pcall(steps, ...)
        if not worked then error((why:gsub("^words.lua:%d+: ", "")), 2) end
    end
end

hold = word(function(place, seconds)
    press(place)
    wait(seconds)
    release()
end)

tap = word(function(place)
    hold(place, 0.05)
end)

-- Two quick taps, or two fingers at once, on one place or on two.
tap_twice = word(function(place, other)
    local isAtOnce = math.random(2) == 1
    press(place)
    if not isAtOnce then release() end
    other_finger(other, other)
    if isAtOnce then release() end
end)

-- A tap, and the time that a window needs to open or close.
step = word(function(place, seconds)
    tap(place)
    wait(seconds or 0.8)
end)

steps = word(function(...)
    for _, place in ipairs{...} do step(place) end
end)

devkey = word(function(name, seconds)
    key("F1")
    step(name, seconds)
end)

-- Comes to rest before letting go.
drag = word(function(from, to, seconds)
    press(from)
    move(to, seconds)
    wait(0.3)
    release()
end)

-- Lets go in full swing.
fling = word(function(from, to)
    press(from)
    move(to, 0.15)
    release()
end)

-- Over the upper row of the open factory's table.
swipe_table = word(function()
    local left, top, right, bottom = area("_table")
    local y = top + (bottom - top) * 0.35
    drag({left + 0.04, y}, {right - 0.04, y}, 0.3)
end)

-- From a fair game's score screen back to the farm.
collect_score = word(function(picture)
    wait(7)
    screenshot(picture)
    tap("_continueButton")
    wait(3)
    expect(not is_playing(), "the game is over")
    if sees("_closeButton") then tap("_closeButton") end
    wait(1)
end)

unpack_box = word(function()
    wait(3)
    step("UILootBoxReward/_buttonGet")
    wait(2)
end)

-- Where the game asks which farm to play: the server's. Says whether it has asked.
function choose_farm()
    if not sees("UiWindowSelectSave") then return false end
    if not sees("UiPopupConfirm") then step("UiWindowSelectSave/_server/Choose") end
    step("UiPopupConfirm/_confirmButton")
    wait(2)
    return true
end

-- Leaves this device in the middle of anything, and goes on with the same farm on the player's other one. Says whether
-- that has asked which farm to play; it may also do so later.
function change_device()
    take_other_device()
    for _ = 1, 30 do
        if choose_farm() then return true end
        wait(0.1)
    end
    return false
end

function any(choices) return choices[math.random(#choices)] end

function heard(sound)
    return select(2, sounds():gsub(sound, ""))
end

function middle(name)
    local left, top, right, bottom = area(name)
    return {(left + right) / 2, (top + bottom) / 2}
end

function things(name)
    local all = list_things(name)
    for index, row in ipairs(all) do
        all[index] = {name = row[1], text = row[2], place = {row[3], row[4]}, touchable = row[5],
                      picture = row[6] ~= "" and row[6] or nil}
    end
    return all
end

function expect_refused(why, action, ...)
    local worked, message = pcall(action, ...)
    if worked or not message:find(why, 1, true) then
        error(("expected a refusal with '%s', but got: %s"):format(why, message or "none"), 2)
    end
end

-- After the third truck he asks about notifications, as soon as the screen is free.
function answer_the_carter()
    if not sees("UIWindowDialoguePlayer") then return end
    for _, button in ipairs{"_okButton", "_continueButton"} do
        wait(2)
        tap("UIWindowDialoguePlayer/" .. button)
    end
    wait(1.2)
end

function teach(...)
    set_curriculum(table.concat({...}, " "))
end
