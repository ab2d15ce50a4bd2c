-- The first daily quest.
include("lessons/harness/harness")

play_lesson{
    name = "TutorialSequenceDaily",
    begin = function()
        reach_level(4)
        wait(3)
        give_quests()
        wait(3)
        teach("TutorialSequenceDaily")
        reach_level(5)
    end,
    afterwards = function()
        expect_equal(select(2, daily_quest()), "Active", "the daily quest")
    end,
}
