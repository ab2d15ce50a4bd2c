-- A new farm, played as a sensible person would: a few visits a day, by what the screen shows, with taps and drags, and
-- with nothing given. He plays to level 5, and under `./test long` to the top and the end of the story.
-- farmer/README.md tells how to teach him.

include("farmer/chores")

local Goal = long_run and Building.TopLevel or 5
-- So many rounds, so many minutes apart: a new game holds him for longer.
local FirstVisit, FirstDay, Usual = {14, 1}, {5, 3}, {2, 5}
local Minute, Hour, Day = 60, 3600, 24 * 3600

-- The errands that follow take some more weeks.
local function is_story_told()
    for _, id in ipairs(story_left()) do
        if id:find("^Chapter") then return false end
    end
    return true
end

local isStoryTold = false  -- by the end of a visit, when the game is surely open

local function has_finished() return Diary.level >= Goal and (not long_run or isStoryTold) end

local function visit(habit)
    local rounds, pause = table.unpack(habit)
    Visits.pay(rounds, pause, has_finished)
    isStoryTold = is_story_told()
end

shuffle()
frame_rate(20)
await_mail()
make_offers()
give_quests()
give_hints()
teach()
Troubles.brew()
visit(FirstVisit)
while not has_finished() do
    Troubles.brew()
    Visits.await_next()
    visit(Diary.seconds() < 12 * Hour and FirstDay or Usual)
    if Diary.level < Goal then Diary.expect_progress() end  -- at the top there is no experience to gain
    expect(Diary.seconds() < 35 * Day, "he is still at " .. table.concat(active_quests(), ", "))
end

Popups.clear()
screenshot("farmer.png")
expect_farm_in_order()
expect_workers_in_order()

expect(Diary.reached[3] < 15 * Minute, "level 3 comes in the first quarter of an hour")
expect(Diary.reached[5] < 12 * Hour, "level 5 comes before the first night")
expect(Diary.totals.conversations, "the story has begun")
if long_run then
    keep_farm("top.json")
    print(("the story ends after %d days"):format(Diary.seconds() // Day))
    expect(Diary.reached[Goal] > 10 * Day and Diary.reached[Goal] < 28 * Day, "the top takes ten days to four weeks")
    -- He may have done by himself what one of them teaches.
    expect_equal(lessons_done(), Lessons.Total, "the lessons that are behind him")
    for _, deed in ipairs{"orders", "boxes", "trucks", "jobs", "cleared", "hero levels", "extensions", "plots",
                          "chests", "fair games", "contests", "contest prizes", "barrels", "videos", "truck videos",
                          "restarts", "reconnections"} do
        expect(Diary.totals[deed], "he has got round to " .. deed)
    end
end
