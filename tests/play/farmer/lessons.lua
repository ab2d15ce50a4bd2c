-- When a lesson begins he drops what he is doing, and follows its hand to the end.

include("lessons/harness/harness")

Lessons = {Total = 35}

local TurnsUntilFree = 8
local waiting  -- the lesson that runs, but has left the farm to him for now

function Lessons.call()
    if sees("PreloaderScreen") then return false end
    return hand() or bubble() or lesson_running() and lesson_running() ~= waiting and not is_playing()
end

function Lessons.follow()
    while Lessons.call() do
        local name, quietTurns, unledTurns = lesson_running(), 0, 0
        follow_lesson({
            name = name or "",
            is_over = function()
                Popups.reconnect()
                unledTurns = (hand() or bubble()) and 0 or unledTurns + 1
                quietTurns = unledTurns > 0 and Popups.is_farm_bare() and quietTurns + 1 or 0
                waiting = quietTurns >= TurnsUntilFree and name or nil
                return waiting or lesson_running() ~= name or not Lessons.call()
            end,
            unaided = function()
                -- It may be waiting for him to close what he had open.
                if unledTurns > TurnsUntilFree and quietTurns == 0 then Popups.step_back(unledTurns) end
            end,
        }, {name = "farmer", without_pictures = true})
        if name and lesson_done(name) then Diary.note_lesson(name) end
        if name and name:find("Minigame") and watch(is_playing, 2) then Fair.play_on() end
    end
end
