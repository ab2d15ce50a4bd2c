-- On the fair's second day, another day's game is free.
include("lessons/harness/harness")

local Schedule = "TutorialSequenceMinigameSchedule"

local function open_schedule_after(days)
    prepare("level-8")
    take_away("Construction_Fair")
    put("Fair")
    mark_fair_opened()
    restart()
    advance(days * 24)
    wait(2)
    teach(Schedule)
    tap("_buttonMinigame")
end

-- On Sundays all games are on, and there is nothing to teach. This one begins while the hand waits.
device("weekend")
open_schedule_after(5)
follow_lesson{name = Schedule, is_over = function() return bubble() == "Schedule_free" end}
advance(12.5)
wait(1)
expect(lesson_done(Schedule), "the lesson ends at midnight")

-- Each farm comes a day later. The seventh of a long run would come on the next Sunday.
device("first")
local farms = 0
play_lesson{
    name = Schedule,
    begin = function()
        farms = farms + 1
        open_schedule_after(farms == 7 and 2 or 1)
    end,
    afterwards = function()
        expect_equal(count("Boost"), 100, "the gems after the free game")
    end,
}
