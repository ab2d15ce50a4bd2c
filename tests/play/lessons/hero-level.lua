-- A hero has the experience for a level, and the player has no bread.
include("lessons/harness/harness")

play_lesson{
    name = "TutorialSequenceHeroLevelUp",
    begin = function()
        reach_level(5)
        wait(3)
        teach("TutorialSequenceHeroLevelUp")
        set_count("Bread", 0)
        train_hero("Scarlett")
    end,
    afterwards = function()
        expect_equal(hero_level("Scarlett"), 2, "her level")
        expect_equal(count("Bread"), 0, "the bread that is left")
    end,
}
