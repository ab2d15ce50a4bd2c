-- The first lessons with a player who doesn't do as the hand shows: he taps where it drags, dawdles, and quits halfway.

include("lessons/harness/harness")

local function hear(line)
    for _ = 1, 100 do
        if bubble() == line and hand() then return wait(1) end
        Pupil.read_on()
        wait(0.3)
    end
    error(("Granny says %s, not %s"):format(bubble(), line), 2)
end

local function do_as_shown(line)
    hear(line)
    Pupil.imitate((hand()))
end

local function quit_and_come_back()
    save()
    reopen()
end

frame_rate(30)
give_quests()
teach()

-- The hens' eggs are tapped one by one, and the first still counts after a restart.
do_as_shown("Tutorial_first_egg_1")
hear("Tutorial_first_egg_2")
expect(not sees("UIOrbWorkerPanel/_animTarget"), "the worker's panel makes room for the bubble")
tap("Hen 1 Orb/_dropReadyButton")
expect_equal(count("Egg"), 1, "a tap takes an egg")
close_everything()  -- the hand leads back into a window that has gone
do_as_shown("Tutorial_first_egg_1")
hear("Tutorial_first_egg_2")
quit_and_come_back()
do_as_shown("Tutorial_first_egg_1")
hear("Tutorial_first_egg_2")
tap("Hen 2 Orb/_dropReadyButton")
tap("Hen 3 Orb/_dropReadyButton")

-- The recipe is dropped beside the queue, and then started by its button.
do_as_shown("Tutorial_production_1")
hear("Tutorial_production_2")
drag(hand()[1], {0.6, 0.7})
hear("Tutorial_production_2")
expect_equal(count("Egg"), 3, "nothing is cooking")
tap(hand()[1])
do_as_shown("Tutorial_production_3")

-- The egg is done before he hurries it, and is taken from the table.
hear("Tutorial_production_4")
wait(30)
hear("Tutorial_production_5")
quit_and_come_back()
follow_lesson{name = "TutorialSequenceFirstProduction"}
expect_equal(count("EggBoiled"), 1, "the egg is in the storage")

-- The first of the next two is finished overnight.
do_as_shown("Tutorial_production_6")
close_for(8)
follow_lesson{name = "TutorialSequenceDoubleProduction"}
expect_equal(count("Egg"), 0, "only one more was asked for")

hear("Tutorial_orders_4")
quit_and_come_back()
hear("Tutorial_orders_4")
expect_equal(count("EggBoiled"), 3, "Granny's larder gives only what is missing, however often")
do_as_shown("Tutorial_orders_4")
hear("Tutorial_orders_6")
close_everything()
do_as_shown("Tutorial_orders_4")
do_as_shown("Tutorial_orders_6")
hear(nil)
expect_equal(level(), 2, "the order brings a level")
local _, target = hand()
expect(target:find("_buttonOk"), "the hand shows how the celebration is left")
follow_lesson{name = "TutorialSequenceTruckRequests"}

follow_lesson{name = "TutorialSequenceBuildField"}
follow_lesson{name = "TutorialSequenceFieldProduction", is_over = function()
    return bubble() == nil and sees("ConversationPlayer/_skipButton")
end}
while Pupil.read_on() do wait(0.6) end
expect(not sees("_buttonShop"), "nothing lies over the first view of the whole farm")
screenshot("whole-farm.png")
follow_lesson{name = "TutorialSequenceFieldProduction"}

-- He takes the second harvest himself, before Granny comes to speak of it, and what is left in the kitchen.
hear("Tutorial_house_1")
wait(40)
tap("Orb of Field/_button")
step("Orb of EggFabric/_button", 1)
expect_equal(count("Wheat"), 8, "the wheat is in the storage")
follow_lesson{name = "TutorialSequenceBuildHouse"}
follow_lesson{name = "TutorialSequencePerks"}
follow_lesson{name = "TutorialSequenceJournal", is_over = function()
    return bubble() == "Tutorial_Journal_field" or bubble() == "Tutorial_Journal_buy"
end}
expect_equal(bubble(), "Tutorial_Journal_buy", "nobody shows him wheat on a bare field")
do_as_shown("Tutorial_Journal_buy")
hear("Tutorial_Journal_buy")
step("UIOrbFieldCellBuy/BuyHitArea", 1)
expect(sees("UIWindowResourcesBuy"), "the plus on the next bed leads on as well as the one in the panel")
follow_lesson{name = "TutorialSequenceJournal"}
follow_lesson{name = "TutorialSequenceJournalSecondOrder", is_over = function()
    return bubble() == "Tutorial_SecondOrder_5" or bubble() == "Tutorial_SecondOrder_7"
end}
expect_equal(bubble(), "Tutorial_SecondOrder_7", "the way past the kitchen is explained")
wait(1)
screenshot("past-the-kitchen.png")
