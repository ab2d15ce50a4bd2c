-- After the second order the cook has a hint, which leads to his kitchen.
include("lessons/harness/harness")

local Name = "TutorialSequenceHints"
local kitchen

local function deliver_second_order()
    reach_level(2)
    wait(3)
    give_quests()
    give_hints()
    script("activateQuest('Second_Order')")
    teach(Name)
    kitchen = objects("EggFabric")[1]
    set_count("Egg", 1)
    wait(1)
    queue(kitchen, "Recipe_EggBoiled")
    advance(0.5)
    wait(1)
    collect_all(kitchen)
    close_everything()
    pin_order(1, {"Wheat"})
    set_count("Wheat", 2)
    wait(1)
    step("_buttonRequests", 1)
    tap("Order 1")
    step("_acceptButton", 1)
    close_everything()
end

play_lesson{
    name = Name,
    begin = deliver_second_order,
    afterwards = function()
        expect_equal(pointed(), "", "the pointer")
        close_everything()
        advance(0.5)
        wait(1)
        expect_equal(ready(kitchen), 1, "the eggs that were fried")
    end,
}

-- A slow reader loses nothing: the hint waits for him, folded or not.
device("slow reader")
reach_level(2)
wait(3)
start_lesson(Name)
for _, part in ipairs {"_marker", "_showButton"} do
    wait(25)
    tap("TutorialHintOrb/" .. part)
end
wait(25)
expect(pointed():find("EggFabric"), "the pointer waits at the kitchen")

-- A cook who is busy has nothing to tell, and the farm is free.
queue(kitchen, "Recipe_EggBoiled")
set_count("Coin", 0)
set_count("EggBoiled", 0)
start_lesson(Name)
wait(3)
expect(lesson_done(Name), "the lesson has ended")

-- Unless other work waits: then the lesson ends where that hint's pointer begins.
put("Construction_Windmill")
advance(1)
set_count("Egg", 1)
queue(kitchen, "Recipe_EggBoiled")
start_lesson(Name)
follow_lesson{name = Name}
expect(pointed():find("UIOrbBuildingConstruction"), "the pointer is at the finished site")
