-- The last quest of the prologue opens the first chapter.
include("lessons/harness/harness")

play_lesson{
    name = "TutorialSequenceNarrative",
    begin = function()
        reach_level(2)
        wait(3)
        give_quests()
        script("activateQuest('Narrative_quest_0')")
        teach("TutorialSequenceNarrative")
        local mill = put("Windmill")
        assign(0, mill)
        set_count("Wheat", 10)
        wait(1)
        queue(mill, "Recipe_Flour")
        advance(0.5)
        wait(1)
        collect_all(mill)
    end,
    afterwards = function()
        expect_equal(chapter(), "Chapter1", "the chapter")
    end,
}
