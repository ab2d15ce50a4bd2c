-- On the fair's second day, another day's game is free.
include("lessons/harness/harness")

play_lesson{
    name = "TutorialSequenceMinigameSchedule",
    begin = function(form)
        prepare("level-8")
        take_away("Construction_Fair")
        put("Fair")
        mark_fair_opened()
        restart()
        -- The last farm's second day would be a Sunday. Then all games are on, and there is nothing to teach.
        advance(form.name == "everything" and 48 or 24)
        wait(2)
        teach("TutorialSequenceMinigameSchedule")
        tap("_buttonMinigame")
    end,
    afterwards = function()
        expect_equal(count("Boost"), 100, "the gems after the free game")
    end,
}
