-- The first parcel, at the first start after its level.
include("lessons/harness/harness")

play_lesson{
    name = "TutorialSequenceMail",
    begin = function()
        prepare("level-8")
        teach("TutorialSequenceMail")
        await_mail()
        restart()
    end,
    unaided = function()
        if not sees("UIWindowMail") or count("Boost") == 100 or sees("UILootBoxReward") then return false end
        tap("UIWindowMail/_closeButton")
        return true
    end,
    afterwards = function()
        expect_equal(count("Boost"), 105, "the gems with the parcel's")
        expect(sees("_buttonMail"), "the mail has its button")
    end,
}
