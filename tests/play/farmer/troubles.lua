-- What goes wrong around him: the game is closed under his finger, he fumbles, time and language change while he has a
-- window open, and the server stays away for a while.

Troubles = {}

local Disturbed = "he was disturbed"
local TouchesPerMishap, TouchesPerOutage, VisitsPerOutage = 150, 900, 6
local LongestOutage, TouchesPerTry = 60, 20  -- in touches

local isBrewing, outageLeft = false, 0

local function cut_the_line()
    server(({"off", "refusing", "nonsense"})[math.random(3)])
    outageLeft = math.random(LongestOutage)
end

local function shorten_outage(touches)
    if outageLeft <= 0 then return end
    outageLeft = outageLeft - touches
    if outageLeft <= 0 then server("on") end
end

local function close()
    Diary.note("restarts")
    any{restart, reopen, change_device}()
    wait(2)
    error(Disturbed, 0)
end

-- The game must take his two taps, or two fingers, for one.
local function fumble(place)
    if not place then return end
    Diary.note("fumbles")
    tap_twice(place, {place[1] + math.random() / 100, place[2]})
    wait(1)
    error(Disturbed, 0)
end

local function look_up_a_word()
    speak(any{"de", "ru"})
    wait(0.5)
    speak("en")
end

local function dawdle()
    local hours = math.random() / 4
    advance(hours)
    Diary.disregard(hours * 3600)
end

local function set_the_clock()
    local hours = math.random() * 12
    set_clock_forward(hours)
    wait(1)
    set_clock_forward(-hours)
    close()
end

local mishaps = {close, close, close, fumble, fumble, look_up_a_word, dawdle, set_the_clock}

local function strike(place)
    shorten_outage(1)
    if math.random(TouchesPerOutage) == 1 then cut_the_line() end
    if math.random(TouchesPerMishap) == 1 then any(mishaps)(place) end
end

-- Between two visits. From the first time on, any touch may meet with trouble.
function Troubles.brew()
    isBrewing = true
    if math.random(VisitsPerOutage) == 1 then cut_the_line() end
end

function Troubles.let_time_pass() shorten_outage(TouchesPerTry) end

-- Like `pcall`.
function Troubles.attempt(chore)
    Hands.mischance = isBrewing and strike
    local done, why = pcall(chore)
    Hands.mischance = nil
    return done, why
end

-- Whether a chore has failed through one of them, or through a window or a conversation that came by itself.
function Troubles.excuse(why)
    local isFarmHidden = sees("UIWindow*") and why:find("is not to be seen")
    return why == Disturbed or sees("ConversationPlayer/_skipButton") or sees("UIPopupConnection") or
               sees("UIWindowJournalComplete") or isFarmHidden or why:find("is covered by 'Interface/")
end
