-- After a game at the fair, a player without a coin trains a worker.
include("lessons/harness/harness")

local function taps(...)
    for _, thing in ipairs{...} do
        step(thing, 3)
    end
end

play_lesson{
    name = "TutorialSequenceWorkerPerkUp",
    begin = function(form)
        prepare("level-8")
        set_count("Planks", 2)
        look_at(235, 216)
        wait(1)
        taps(object("Construction_Fair"), "UIWindowResourcesStageBuild/_yesButton")
        advance(0.3)
        wait(1)
        taps(object("Construction_Fair"))
        wait(4)
        teach("TutorialSequenceWorkerPerkUp")
        taps("_buttonMinigame", "UIWindowSchedule/_playButton", "_buttonStart")
        set_count("Coin", 0)
        expect_equal(lesson(), "TutorialSequenceWorkerPerkUp", "the lesson that waits for the game's end")
        if form.restarts then return reopen() end
        taps("_playButton", "_exitButton", "_leaveButton", "_continueButton")
    end,
    afterwards = function()
        expect(reported():find("WorkerLevelUp"), "a worker was trained")
        expect(not sees("UIWindowWorkers") and sees("_buttonShop"), "the farm is free")
    end,
}
