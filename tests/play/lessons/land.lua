-- The first plot, as soon as it is for sale, for a player without a coin.
include("lessons/harness/harness")

-- A player who has bought it before is left alone.
reach_level(3)
wait(3)
look_at(222.5, 193.6)
step(ground(222.5, 195.5))
tap("Buy the land")
teach("TutorialSequenceExpansions")
reach_level(4)
wait(3)
expect(lesson_done("TutorialSequenceExpansions") and not bubble(), "there is nothing to show")

device("pupil")
play_lesson{
    name = "TutorialSequenceExpansions",
    begin = function()
        reach_level(2)
        wait(3)
        teach("TutorialSequenceExpansions")
        reach_level(3)
        set_count("Coin", 0)
    end,
    afterwards = function()
        expect(not sees("expansion: '1'"), "the plot is the player's")
        expect_equal(count("Coin"), 0, "what is left of Granny's coins")
        tap("_buttonShop")
    end,
}
