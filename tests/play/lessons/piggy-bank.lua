-- The piggy bank is opened for the first time.
include("lessons/harness/harness")

play_lesson{
    name = "TutorialPiggyBankSequence",
    begin = function()
        prepare("level-8")
        make_offers()
        close_for(3)
        wait(6)
        close_everything()
        wait(1)
        teach("TutorialPiggyBankSequence")
        tap("Offer 100")
    end,
    afterwards = function()
        close_everything()
        wait(1)
        step("Offer 100", 2)
        expect_equal(lesson(), "", "the lesson at the second look")
    end,
}
