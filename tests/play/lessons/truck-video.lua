-- A quest ends as a truck leaves. Granny looks where it is, and a video brings it back.
include("lessons/harness/harness")

local function send_truck()
    set_count("Wheat", 2)
    script("salesRequest({'Wheat'})")
    steps("_buttonSales", "Lane 1/Box 1", "Fill")
    wait(1)  -- until it has left
end

play_lesson{
    name = "TutorialSequenceTruckAd",
    begin = function()
        prepare("level-8")
        teach("TutorialSequenceTruckAd")
        give_quests()
        script("activateQuest('Regular_Runs')")
        -- The first trip would be over before a video is.
        send_truck()
        advance(1)
        wait(3)
        steps("Lane 1/Reward 1", "UIWindowSalesLoad/_closeButton")
        send_truck()
        steps("UIWindowSalesLoad/_closeButton", "UIWindowJournalComplete/_buttonClose")
    end,
    afterwards = function()
        expect(not sees("Lane 1/Reward 1") and sees("Lane 1/Box 1"), "the truck is back and unloaded")
        tap("UIWindowSalesLoad/_closeButton")
    end,
}
