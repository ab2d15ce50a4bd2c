-- The recipe that fills a queue earns it a free place.
include("lessons/harness/harness")

local mill

play_lesson{
    name = "TutorialSequenceDeviceSlot",
    begin = function()
        prepare("level-8")
        teach("TutorialSequenceDeviceSlot")
        mill = put("Windmill")
        assign(add_worker("Farmer"), mill)
        set_count("Wheat", 30)
        local x, y = stands(mill)
        look_at(x + 1.5, y + 1.5)
        wait(0.1)
        step(object(mill), 0.7)
        while not lesson_running() do
            drag("Recipe_Flour/_icon", middle("CurrentTask"), 0.2)
            wait(0.7)
        end
        wait(0.5)
        expect(not sees("_boostCountPanel"), "the counters make room for the lesson's bubble")
    end,
    afterwards = function()
        expect_equal(count("Boost"), 100, "the gems after the free place")
        expect(sees("_boostCountPanel"), "they are back above the window")
        local wheat = count("Wheat")
        drag("Recipe_Flour/_icon", middle("CurrentTask"), 0.2)
        wait(0.7)
        expect(count("Wheat") < wheat, "one more recipe fits")
        expect(tonumber(text("_nextCost")) > 0, "the next place has its price")
    end,
}
