-- What may happen by itself while the hand waits: the story reaches a scene, a gift comes, and the farm reaches a level.
include("lessons/harness/harness")

local Land = "TutorialSequenceExpansions"

frame_rate(30)
reach_level(3)
begin_chapter("Chapter1")
wait(12)
teach(Land)
reach_level(4)
for _ = 1, 100 do
    if hand() then break end
    if not Pupil.read_on() then Pupil.acknowledge() end
    wait(0.3)
end
local line = bubble()

earn("StoryPoint", 10)
wait(40)
expect(lesson() == Land and bubble() == line and hand(), "the lesson has waited for a slow reader")
expect(not sees("ConversationPlayer/_skipButton"), "the story waits for the lesson")

-- All buttons but the lesson's are locked, and nothing else would close the box.
script("giveReward({'Planks'})")
unpack_box()
expect(on_top() == "" and lesson() == Land and hand(), "the lesson goes on once the gift is taken")

while level() < 5 do earn("Experience", 50) end
wait(8)
expect(sees("UIWindowLevelUp") and not hand() and not sees("Bubble/_shape"), "hand and bubble rest while it is celebrated")
screenshot("level-in-a-lesson.png")
step("UIWindowLevelUp/_buttonOk", 2)
expect(hand() and sees("Bubble/_shape") and bubble() == line, "and are back afterwards")
follow_lesson{name = Land}
wait(6)
expect(sees("ConversationPlayer/_skipButton"), "the story has its turn")
