-- What goes wrong around him: the game is closed under his finger, and the server stays away for a while.

Troubles = {}

local Closed = "the game was closed"
local TouchesPerRestart, TouchesPerOutage, VisitsPerOutage = 300, 900, 6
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

local function strike()
    shorten_outage(1)
    if math.random(TouchesPerOutage) == 1 then cut_the_line() end
    if math.random(TouchesPerRestart) > 1 then return end
    Diary.note("restarts")
    if math.random(2) == 1 then restart() else reopen() end
    wait(2)
    error(Closed, 0)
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
    return why == Closed or sees("ConversationPlayer/_skipButton") or sees("UIPopupConnection") or
               sees("UIWindowJournalComplete") or isFarmHidden or why:find("is covered by 'Interface/")
end
