-- A level is reached at the mill: its lesson waits until the player has closed the window, and changes nothing till then.
include("lessons/harness/harness")

local Land = "TutorialSequenceExpansions"

prepare("level-8")
teach(Land)
local mill = put("Windmill")
assign(add_worker("Farmer"), mill)
set_count("Wheat", 30)
local x, y = stands(mill)
look_at(x + 1.5, y + 1.5)
wait(0.1)
step(object(mill))
for _ = 1, 2 do
    drag("Recipe_Flour/_icon", middle("CurrentTask"), 0.2)
    wait(0.7)
end

script("levelup(1)")
wait(8)
expect(lesson() == "" and on_top() == "UIWindowMix", "the lesson and the celebration wait")
screenshot("price-while-a-lesson-waits.png")
step("_buttonConfirmSpeedup")
expect(sees("UIWindowSpeedupConfirm"), "finishing now is asked about")
local gems = count("Boost")
step("UIWindowSpeedupConfirm/_yesButton")
expect(count("Boost") < gems and count("Flour") == 1, "and has its price")

step("UIWindowMix/_closeButton")
wait(3)
expect(lesson() == "" and on_top() == "UIWindowLevelUp", "the level is celebrated first")
Pupil.acknowledge()
wait(3)
expect_equal(lesson(), Land, "the lesson that has waited")
