-- A new game, played by doing only what the hand shows.

include("lessons/harness/harness")

local eggs, wheat

local Chain = {
    {name = "TutorialSequence01", afterwards = function()
        eggs = count("Egg")  -- a hen may lay another while the connection is gone
        expect(eggs >= 3, "the eggs are gathered")
    end},
    {name = "TutorialSequenceDoubleProduction", afterwards = function()
        expect_equal(count("Egg"), eggs - 3, "three went into the pan")
        expect_equal(count("Boost"), 20, "hurrying the first cost nothing")
    end},
    {name = "TutorialSequenceTruckRequests", afterwards = function()
        expect_equal(level(), 2, "the first order brings a level")
    end},
    {name = "TutorialSequenceFieldProduction", afterwards = function()
        expect_equal(count("Wheat"), 4, "the first harvest is in")
        expect(quest_done("Get_Wheat"), "and its quest is paid")
    end},
    {name = "TutorialSequencePerks", afterwards = function()
        expect_equal(#objects("House_01_small"), 2, "one cottage was built")
        expect_equal(#workers(), 4, "and one worker hired")
        expect_equal(worker_at("EggFabric"), workers()[4], "who cooks now")
    end},
    {name = "TutorialSequenceJournal", afterwards = function()
        expect_equal(count("Wheat"), 8, "the second harvest is in")
    end},
    {name = "TutorialSequenceJournalSecondOrder", afterwards = function()
        expect(holds("ordersCount('completed') == 2"), "the second order is delivered")
        wheat = count("Wheat")
    end},
}

local function expect_free_farm()
    close_everything()
    wait(3)
    expect(not lesson_running(), "no lesson is left")
    expect_equal(active_quests()[1], "Narrative_quest_0", "the journal says what comes next")
    expect(count("Boost") >= 20, "no lesson has cost a gem")
    screenshot("free-farm.png")

    local x = camera()
    drag({0.5, 0.6}, {0.6, 0.6})
    expect(math.abs(camera() - x) > 1, "the camera is the player's")
    for button, window in pairs{_buttonJournal = "UIWindowJournal", _buttonShop = "UIWindowShop2",
                                _buttonRequests = "UIWindowRequestList", _buttonSettings = "UIWindowSettings"} do
        step(button, 1)
        expect(sees(window), window .. " opens")
        step(window .. "/_closeButton", 1)
        expect(not sees(window), window .. " closes")
    end

    step(object("Field"), 1)
    expect(sees("UIWindowField"), "the field opens")
    step({0.95, 0.5}, 1)
    expect(not sees("UIWindowField"), "and a tap beside it closes it again")
    advance(1)
    local harvest = ready("Field") + count("Wheat") - wheat  -- the monkey may have gathered it already
    expect_equal(harvest, 5, "wheat has grown in every bed, the bought one too")
    expect_farm_in_order()
    expect_workers_in_order()
end

-- Whoever has taken the fried eggs before the journal asked for one is free earlier, and has to fry another.
local idle = 0
local function fry_for_the_journal()
    idle = lesson_running() and 0 or idle + 1
    if idle ~= 30 then return end
    if ready("EggFabric") == 0 then
        set_count("Egg", 1)
        queue("EggFabric", "Recipe_EggBoiled")
        wait(40)
    end
    collect_all("EggFabric")
end

play_lesson{
    name = "TutorialSequenceHints",
    unaided = fry_for_the_journal,
    begin = function()
        give_quests()
        teach()
    end,
    by_way_of = Chain,
    afterwards = expect_free_farm,
}
