-- What the display tells him, a line for each level, and a line for each day at the top.

Diary = {level = 1, coins = 0, gems = 0, visits = 0, reached = {}, totals = {}}

local Day = 24 * 3600
local began = time_of_day()
local experience, lastProgress = nil, began
local deeds, kinds = {}, {}

function Diary.seconds() return math.floor(time_of_day() - began) end

-- Time that he has merely lost says nothing about the game's pace.
function Diary.disregard(seconds) began = began + seconds end

-- Counts something that he has done, for the next level's line.
function Diary.note(deed, count)
    if not deeds[deed] then table.insert(kinds, deed) end
    deeds[deed] = (deeds[deed] or 0) + (count or 1)
    Diary.totals[deed] = (Diary.totals[deed] or 0) + (count or 1)
end

function Diary.note_lesson(name)
    Diary.note("lessons")
    print("    learned " .. name)
end

function Diary.mishap(chore, why)
    Diary.note("interruptions")
    screenshot(("farmer-could-not-%s.png"):format(chore:gsub(" ", "-")))
    print(("    could not %s: %s"):format(chore, why))
end

function Diary.begin_visit() Diary.visits = Diary.visits + 1 end

local lastDone = {}

-- For chores that need not be done in every round: says whether this one is due, and then takes it as done.
function Diary.is_due(chore, everySoManyVisits)
    if Diary.visits < (lastDone[chore] or -math.huge) + everySoManyVisits then return false end
    lastDone[chore] = Diary.visits
    return true
end

local function list_deeds()
    local list = {}
    for index, deed in ipairs(kinds) do list[index] = deeds[deed] .. " " .. deed end
    deeds, kinds = {}, {}
    return table.concat(list, ", ")
end

local function write_line()
    local seconds = Diary.seconds()
    Diary.reached[Diary.level] = seconds
    print(("level %2d  after %2dd %02d:%02d  visit %2d  %5d taps  %6d coins  %3d gems  %s"):format(
        Diary.level, seconds // Day, seconds % Day // 3600, seconds % 3600 // 60, Diary.visits, Hands.taps, Diary.coins,
        Diary.gems, list_deeds()))
end

function Diary.read_display()
    if not sees("_coinsCountPanel") then return end
    Diary.coins, Diary.gems = number(text("_coinsCountPanel/_countText")), number(text("_boostCountPanel/_countText"))
    local star = text("_buttonExp")
    if star ~= experience then experience, lastProgress = star, time_of_day() end
    while Diary.level < tonumber(star:match("%d+$")) do
        Diary.level = Diary.level + 1
        write_line()
    end
end

local daysWithoutWish = 0

-- At the top no level comes any more, so each day has its line: what he has, and what he saves up for.
function Diary.close_day()
    if Diary.level < Building.TopLevel then return end
    local wish = Building.wish
    print(("day %2d  %6d coins  %3d gems  saves up for %s, %d  %s"):format(
        Diary.seconds() // Day, Diary.coins, Diary.gems, wish.picture or "nothing", wish.price, list_deeds()))
    -- He may have bought it on his last round, and not have looked into the shop since.
    daysWithoutWish = wish.price > 0 and 0 or daysWithoutWish + 1
    expect(daysWithoutWish < 2, "at the top there is always something to save up for")
end

function Diary.expect_progress()
    expect(time_of_day() - lastProgress < 2 * Day, "no two days pass without progress")
end
