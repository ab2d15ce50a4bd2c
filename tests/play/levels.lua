-- Every level is celebrated, and the names of all that it brings fit on their cards.

for level = 2, 16 do
    reach_level(level - 1)
    wait(1)
    script("levelup(1)")
    wait(4)
    expect_equal(on_top(), "UIWindowLevelUp", "what celebrates level " .. level)
    screenshot(("levels-%d.png"):format(level))
    restart()
    wait(1)
end
