-- Selling, from a full barn and from its open window; and the larger barn when it is full again.
include("lessons/harness/harness")

local Sell, Upgrade = "TutorialSequenceStorageSell", "TutorialSequenceStorageUpgrade"
local coins

local function fill_barn(...)
    teach(...)
    reach_level(3)
    wait(3)
    script("clearStorage()")
    for item, held in pairs{Wheat = 14, Egg = 30, Planks = 1, Bricks = 1, Nails = 1} do set_count(item, held) end
    set_count("InventorySpace", 33)
    coins = count("Coin")
end

local function overflow()
    bring_in("Egg", 1)
    wait(0.5)
end

local function expect_sold(wheat)
    expect_equal(count("Wheat"), wheat, "the wheat that is left")
    expect_equal(count("Coin"), coins + 1, "the coins for one")
end

play_lesson{
    name = Sell,
    begin = function()
        fill_barn(Sell)
        tap("_buttonStorage")
    end,
    afterwards = function() expect_sold(13) end,
}

play_lesson{
    name = Upgrade,
    begin = function()
        fill_barn(Sell, Upgrade)
        overflow()
        follow_lesson{name = Sell, is_over = function() return sees("_saleButton") end}
        set_count("Wheat", 15)  -- a harvest arrives while he ponders
        follow_lesson{name = Sell}
        expect_sold(14)
        while sees("ConversationPlayer/_skipButton") do
            Pupil.read_on()
            wait(1)
        end
        wait(1)
        overflow()
    end,
    afterwards = function(form)
        expect_equal(count("InventorySpace"), (form.is_beset and 1 or 33) + 25, "the room in the barn")
        expect_equal(count("Planks"), 0, "the planks that are left")
    end,
}
