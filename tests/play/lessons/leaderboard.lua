-- The first leaderboard comes with its level.
include("lessons/harness/harness")

play_lesson{
    name = "TutorialLeaderboardSequence",
    begin = function()
        reach_level(9)
        wait(3)
        teach("TutorialLeaderboardSequence")
        hold_contests()
        reach_level(10)
    end,
    afterwards = function()
        expect(leaderboard() ~= "" and contest_order() == 1, "the board runs, and the first order scores")
    end,
}
