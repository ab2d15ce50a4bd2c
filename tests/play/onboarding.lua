-- A new game, played by doing only what the hand shows.

include("lessons/harness/harness")

local Chain = {
    {name = "TutorialSequence01", afterwards = function()
        expect_equal(count("Egg"), 3, "the eggs are gathered")
    end},
    {name = "TutorialSequenceDoubleProduction", afterwards = function()
        expect_equal(count("Egg"), 0, "all three went into the pan")
        expect_equal(count("Boost"), 20, "hurrying the first cost nothing")
    end},
    {name = "TutorialSequenceTruckRequests", afterwards = function()
        expect_equal(level(), 2, "the first order brings a level")
    end},
}

play_lesson{
    name = "TutorialSequencePerks",
    begin = function() teach() end,
    by_way_of = Chain,
    afterwards = function()
        expect_equal(#objects("House_01_small"), 2, "one cottage was built")
        expect_equal(#workers(), 4, "and one worker hired")
        expect_equal(worker_at("EggFabric"), workers()[4], "who cooks now")
    end,
}
