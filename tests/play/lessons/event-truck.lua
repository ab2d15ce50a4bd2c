-- The picture show comes for the first time.
include("lessons/harness/harness")

play_lesson{
    name = "TutorialSequenceDirector",
    begin = function()
        prepare("level-8")
        teach("TutorialSequenceDirector")
        reach_level(9)
    end,
    afterwards = function()
        close_everything()
        wait(3)
        expect(sees("UIOrbEventDirector"), "the truck stays for its visit")
    end,
}
