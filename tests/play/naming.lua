-- The town gets its name at the signboard.

local function enter(name)
    tap("_inputName")
    for _ = 1, 20 do key("Backspace") end
    write(name)
    step("_okButton", 0.6)
end

local function open()
    look_at(229, 197)
    step("Signboard", 0.6)
end

open()
expect(sees("Hollowbeck") and not sees(town()), "the name on the sign is proposed")
tap("_inputName")
write("Elm")
step("_okButton", 0.6)
expect_equal(town(), "Elm", "what is typed over it")

open()
local first = town()
enter("   ")
expect(town() == first and not sees("_inputName"), "a blank name changes nothing")

open()
enter("Sh1t Creek")
screenshot("naming-refused.png")
expect(town() == first and sees("Please choose a friendlier name"), "a rude name is refused")
enter(" <b>Ёлкино</b> am See")
expect_equal(town(), "<b>Ёлкино</b> am", "the name, trimmed and cut")

restart()
look_at(229, 197)
screenshot("naming-sign.png")
open()
expect_equal(text("_inputName/_label"), "<b>Ёлкино</b> am", "the name after a restart")
