-- A farm that was played without lessons is spared the first ones, and those of the levels behind it.

prepare("level-8")
teach()
for _ = 1, 2 do
    wait(2)
    expect(lesson() == "", "no lesson begins, but " .. lesson() .. " did")
    expect(lesson_done("TutorialSequence01") and lesson_done("TutorialSequenceExpansions"), "they count as learned")
    step("_buttonShop", 1)
    expect(sees("UIWindowShop2"), "the farm is the player's")
    restart()
end
