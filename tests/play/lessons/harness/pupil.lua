-- Somebody who does what the hand shows, and reads on where there is no hand.

Pupil = {}

function lesson_running() return lesson() ~= "" and lesson() or nil end

local Glance = 0.2
-- The buttons of what interrupts a lesson, or ends it.
local Onwards = {"UIWindowDialoguePlayer/_okButton", "_continueButton", "UIWindowJournalComplete/_buttonClose",
                 "_buttonOk", "_buttonGet", "_welcomeButton", "_okButton"}

-- The lessons' own hand, or the pointer of "Show me", which some of them use.
local function shown()
    local places, target = hand()
    if places then return places, target end
    local pointedAt, x, y = pointed()
    if pointedAt ~= "" and lesson_running() then return {{x, y}}, pointedAt end
end

local function is_on_screen(place) return math.min(place[1], place[2], 1 - place[1], 1 - place[2]) > 0 end

-- The hand's places and the path of its target, once it has come to rest on the screen.
function Pupil.look()
    local before = shown()
    if not before then return end
    wait(Glance)
    local places, target = shown()
    if not places or #places ~= #before then return end
    for index, place in ipairs(places) do
        local moved = math.abs(place[1] - before[index][1]) + math.abs(place[2] - before[index][2])
        if moved > 0.02 or not is_on_screen(place) then return end
    end
    return places, target
end

function Pupil.imitate(places)
    if #places == 1 then return tap(places[1]) end
    press(places[1])
    for index = 2, #places do move(places[index], 0.3) end
    wait(0.2)
    release()
end

-- Says whether somebody was talking, or something was shown to him.
function Pupil.read_on()
    if not (sees("ConversationPlayer/_skipButton") or sees("_tapToContinue")) then return false end
    tap({0.5, 0.5})
    return true
end

-- Says whether there was a popup that he could acknowledge.
function Pupil.acknowledge()
    for _, name in ipairs(Onwards) do
        for _, button in ipairs(things(name)) do
            if button.touchable then
                tap(button.place)
                return true
            end
        end
    end
    return false
end
