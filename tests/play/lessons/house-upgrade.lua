-- The level at which houses can be extended. The player has no materials.
include("lessons/harness/harness")

play_lesson{
    name = "TutorialSequenceHouseUpgrade",
    begin = function()
        reach_level(5)
        wait(3)
        teach("TutorialSequenceHouseUpgrade")
        set_count("Planks", 0)
        script("levelup(1)")
    end,
    afterwards = function()
        expect_equal(hero_jobs("Scarlett"), 1, "her jobs")
        expect(not sees("_upgradeButton") and sees("_buttonShop"), "the tooltip has gone, and the display is back")
    end,
}
