-- Finer animals: the lesson waits for a full pasture, and pays what the player cannot.
include("lessons/harness/harness")

local name = "TutorialAnimalUpgradeSequence"
local cowshed

play_lesson{
    name = name,
    begin = function()
        reach_level(6)
        set_count("Coin", 20000)
        wait(3)
        put("PetsShop")
        wait(3)
        steps("ConversationPlayer/_skipButton", "_applyButton", "ConversationPlayer/_skipButton")
        wait(3)
        cowshed = put("Cowshed")
        teach(name)
        reach_level(7)
        wait(4)
        expect(not lesson_running() and not lesson_done(name), "with two cows there is nothing to show yet")

        local x, y = stands(cowshed)
        look_at(x + 3, y + 3)
        wait(0.1)
        tap(object(cowshed))
        for _ = 3, 5 do
            wait(1.5)
            step("AnimalBuyButton", 0.6)
            tap("UIWindowResourcesBuy/_yesButton")
        end
        wait(1)
        close_everything()
        reach_level(8)
        set_count("Coin", 10)
    end,
    afterwards = function()
        expect(animal_shows(cowshed, 1):find("cow_02"), "the first cow has a new coat")
        expect_equal(count("Coin"), 0, "the coins that are left")
    end,
}
