-- The first leaderboard comes to a player who has not named the town.
include("lessons/harness/harness")

play_lesson{
    name = "TutorialLeaderboardSequence",
    begin = function()
        reach_level(10)
        wait(3)
        teach("TutorialLeaderboardSequence")
        hold_contests()
    end,
    afterwards = function()
        expect(leaderboard() ~= "" and contest_order() == 1, "the board runs, and the first order scores")
        close_everything()
        wait(1)
        step("_buttonLeaderboard", 1)
        expect(sees("Hollowbeck") and not sees(town()), "a town that was never asked its name goes by its sign")
    end,
}
