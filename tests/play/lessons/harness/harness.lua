-- Plays a lesson by doing only what the hand shows: see ../README.md.

include("lessons/harness/pupil")
include("monkey/connection")

local Turn = 0.3
local PatientTurns, TurnsUntilStuck = 5, 200

local Plain, German, Russian = {"en", 1600, 900}, {"de", 1200, 900}, {"ru", 2000, 900}
local Forms = {
    {name = "plain", screen = Plain},
    {name = "restarts", screen = German, restarts = true},
    {name = "monkey", screen = Russian, monkey = true},
    {name = "beset", screen = Plain, is_beset = true, without_pictures = true},
    {name = "german", screen = German, is_long = true},
    {name = "russian", screen = Russian, is_long = true},
    {name = "everything", screen = Plain, restarts = true, monkey = true, is_long = true},
}

local function anywhere() return {math.random(), math.random()} end

local function fool_around()
    local is_building, x, y = mode() == "BuildFromShop"
    if is_building then x, y = carried() end
    lose_connection()
    for _ = 1, 3 do
        local prank = math.random(10)
        if not lesson_running() then return end
        if prank == 1 then key("Escape")
        elseif prank == 2 then drag(anywhere(), anywhere(), 0.1)
        elseif prank == 3 then wheel(anywhere(), math.random(-5, 5))
        else tap(anywhere()) end
    end
    if is_building and mode() == "BuildFromShop" then  -- he may have dragged it to where it can't stay
        look_at(x, y)
        tap(ground(x + 1.5, y + 1.5))
    end
end

-- What comes unasked while the hand waits: in turns a gift and the chest of the day's chores. The storage is full.
local function beset(turn)
    if sees("UIWindowMail") then return end  -- the gift would pass for the parcel there
    set_count("InventorySpace", 1)
    local box = turn % 2 == 0 and "UILootBoxReward" or "UIPopupDailyReward"
    if box == "UILootBoxReward" then script("giveReward({'Popcorn'})") else open_popup(box) end
    local button = box .. "/_buttonGet"
    for _ = 1, 20 do
        wait(0.3)
        if sees(button) and things(button)[1].touchable then break end
    end
    step(button, 1)
end

local function is_covered(places)
    if not sees("Bubble/_shape") then return false end
    local left, top, right, bottom = area("Bubble/_shape")
    for _, place in ipairs(places) do
        if place[1] > left and place[1] < right and place[2] > top and place[2] < bottom then return true end
    end
    return false
end

-- Until the lesson is done, or its `is_over` says so.
-- A step is a line of the bubble, a target of the hand, or both, not seen in this part.
function follow_lesson(lesson, form)
    form = form or Forms[1]
    local parts, seen, steps, idleTurns, lastTarget = #parts_done(), {}, 0, 0, nil
    while not (lesson.is_over or lesson_done)(lesson.name) do
        if #parts_done() > parts then
            parts, seen, idleTurns = #parts_done(), {}, 0
            if form.restarts then
                save()
                reopen()
                speak(form.screen[1])
            end
        end

        local places, target = Pupil.look()
        local step = ("%s %s"):format(bubble(), target)
        lastTarget = target or lastTarget
        if not seen[step] and (places or bubble()) then
            seen[step], steps, idleTurns = true, steps + 1, 0
            wait(0.8)  -- for the bubble
            places = Pupil.look()
            if not form.without_pictures and (places or not hand()) then
                screenshot(("%s-%s-%02d.png"):format(lesson.name:gsub("Tutorial", ""):gsub("Sequence", ""), form.name, steps))
            end
            if places and is_covered(places) then
                wait(0.4)
                expect(not is_covered(hand() or {}), "the bubble leaves in view what the hand points at")
            end
            if form.is_beset then
                beset(steps)
                places = Pupil.look()
            end
            if form.monkey then
                fool_around()
                places = Pupil.look()
            end
        end

        idleTurns = idleTurns + 1
        local isPuzzled = idleTurns % PatientTurns == 0
        if places and not (isPuzzled and (Pupil.read_on() or Pupil.acknowledge())) then
            Pupil.imitate(places)
            if form.is_beset and #places == 1 then
                wait(0.1 + 0.25 * (steps % 3))
                tap(places[1])
            end
        elseif not places and not Pupil.read_on() and not (lesson.unaided and lesson.unaided()) and isPuzzled then
            if not Pupil.acknowledge() and bubble() then tap({0.5, 0.5}) end  -- a line that waits for a tap
        end
        wait(Turn)
        if idleTurns > TurnsUntilStuck then
            error(("nothing moves the game on (%s): lesson %s, last part done '%s', bubble %s, hand %s on %s"):format(
                form.name, lesson_running(), parts_done()[parts], bubble(), hand() and "is" or "was", lastTarget), 0)
        end
    end
end

local function play(lesson, form)
    print(("%s, %s"):format(lesson.name, form.name))
    local language, width, height = table.unpack(form.screen)
    if lesson.begin then lesson.begin(form) end
    resize(width, height)
    speak(language)
    for _, earlier in ipairs(lesson.by_way_of or {}) do
        follow_lesson(earlier, form)
        earlier.afterwards(form)
    end
    follow_lesson(lesson, form)
    speak("en")
    resize(1600, 900)
    wait(1)
    if not lesson_running() then expect(not hand() and not bubble(), "hand and bubble go with the lesson") end
    if lesson.afterwards then lesson.afterwards(form) end
end

local farms = 0

function play_lesson(lesson)
    frame_rate(30)
    for _, form in ipairs(Forms) do
        if form.name == only_form or not only_form and (long_run or not form.is_long) then
            farms = farms + 1
            if farms > 1 then device("farm " .. farms) end
            play(lesson, form)
        end
    end
end
