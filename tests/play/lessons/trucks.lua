-- The carter comes at level 5. His first trip costs nothing.
include("lessons/harness/harness")

local before

play_lesson{
    name = "TutorialSequenceBigRequests",
    begin = function()
        reach_level(4)
        wait(3)
        teach("TutorialSequenceBigRequests")
        reach_level(5)
        set_count("InventorySpace", 1)
        before = {Wheat = count("Wheat"), Egg = count("Egg"), Planks = count("Planks"), Boost = count("Boost")}
    end,
    afterwards = function()
        for item, gain in pairs{Wheat = 0, Egg = 0, Planks = 1, Boost = 0} do
            expect_equal(count(item), before[item] + gain, item .. " after the first trip, with a full storage")
        end
        step("_buttonSales", 1)
        step("Lane 1/Box 1", 0.6)
        expect(sees("Fill"), "the next load waits")
    end,
}

-- The first box brings a level, whose window waits behind the trucks'.
play_lesson{
    name = "TutorialSequenceBigRequests",
    begin = function()
        teach("TutorialSequenceBigRequests")
        reach_level(5)
        set_count("Experience", 759)
    end,
    afterwards = function()
        expect_equal(level(), 6, "the level")
        expect(not sees("UIWindowSalesLoad"), "the trucks' window has made way")
    end,
}

-- A farm that has had its trucks keeps their loads.
teach("nothing")
device("old hand")
prepare("level-8")
teach("TutorialSequenceBigRequests")
start_lesson("TutorialSequenceBigRequests")
wait(1)
expect(lesson_done("TutorialSequenceBigRequests"), "there is nothing to show")
step("_buttonSales", 1)
expect_equal(text("Lane 1/Box 1"), "x5", "the corn that is still asked for")
