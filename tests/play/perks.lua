-- What a trained baker brings to his bakery: his own recipe, and each kind of perk that the window shows.

prepare("level-8")
local bakery = put("Bakery", 222, 198)
for item, amount in pairs{Flour = 10, Egg = 2, Bread = 0} do set_count(item, amount) end

local function employ(perk)
    assign(add_worker("Baker", 3, perk), bakery)
    wait(0.7)
end

local function enter()
    look_at(223.5, 199.5)
    wait(0.1)
    step(object(bakery))
end

-- The organiser lends the queue a place. What is queued stays when he goes, but his recipe goes with him.
script("assert(not haveSkill('Baguette'))")
employ("Organiser")
script("assert(haveSkill('Baguette') and workers() == 4)")
enter()
for _ = 1, 3 do tap("Recipe_Baguette/_recipeParent") end
wait(0.7)
expect_equal(count("Flour"), 4, "the flour after three baguettes")
free_worker(worker_at(bakery))
wait(0.7)
expect(sees("Place 2/_icon") and not sees("Recipe_Baguette"), "the queue stays, and the recipe goes")

-- The stacker also stacks what gets ready while the game is closed.
employ("Stacker")
close_for(1)
wait(1)
expect_equal(ready(bakery), 1, "the places that three baguettes take")
enter()
screenshot("perks-stack.png")

-- The golden touch adds coins to the stack, whoever baked it.
employ("GoldenTouch")
local coins = count("Coin")
local left, top, right, bottom = area("_table")
local y = top + (bottom - top) * 0.35
drag({left + 0.04, y}, {right - 0.04, y}, 0.3)
wait(0.2)
screenshot("perks-coins.png")
expect(count("Baguette") == 3 and count("Coin") > coins, "the whole stack comes, and coins with it")

-- The sprinter finishes one loaf a day for nothing, but not because the player taps on a recipe for a full queue.
employ("Sprinter")
for _, item in ipairs{"Flour", "Egg"} do set_count(item, 20) end
for _ = 1, 12 do
    step("Recipe_Bread/_recipeParent", 0.7)
    if sees("UIPopupSlotBuy") then step("UIPopupSlotBuy/_accept") end
end
expect(count("Bread") == 0 and not sees("UIPopupSlotBuy"), "the queue is as long as it can be, and full")
local gems = count("Boost")
step("_buttonConfirmSpeedup")
expect(count("Bread") == 1 and count("Boost") == gems, "the first loaf is free")
step("_buttonConfirmSpeedup")
step("UIWindowSpeedupConfirm/_yesButton")
expect(count("Bread") == 2 and count("Boost") == gems - 1, "the second one is not")
