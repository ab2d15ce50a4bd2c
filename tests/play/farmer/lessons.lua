-- When a lesson begins he drops what he is doing, and follows its hand to the end.

include("lessons/harness/harness")

Lessons = {}

local TownName = "Duckling End"
local TurnsUntilFree = 8
local waiting  -- the lesson that runs, but has left the farm to him for now

function Lessons.call()
    return hand() or bubble() or lesson_running() and lesson_running() ~= waiting
end

local function name_the_town()
    local field = touchable("_inputName")
    if not field then return false end
    tap(field.place)
    write(TownName)
    tap("_okButton")
    return true
end

function Lessons.follow()
    while Lessons.call() do
        local name, quietTurns = lesson_running(), 0
        follow_lesson{
            name = name or "",
            is_over = function()
                quietTurns = (hand() or bubble() or not Popups.is_farm_bare()) and 0 or quietTurns + 1
                waiting = quietTurns >= TurnsUntilFree and name or nil
                return waiting or lesson_running() ~= name or not Lessons.call()
            end,
            unaided = name_the_town,
        }
        if name and lesson_done(name) then Diary.note_lesson(name) end
    end
end
