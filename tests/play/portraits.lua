-- Earning a portrait, choosing it and its colour, and finding it again.

local function touch(thing)
    tap(thing)
    wait(0.5)
end

local function is_on_blue()
    local left, top, right, bottom = area("_buttonPortrait/_portrait")
    local red, _, blue = color({left + (right - left) * 0.1, (top + bottom) / 2})
    return blue > red
end

wait(1.5)
expect(not sees("_newPortraitsSign") and not is_on_blue(), "a new player has nothing new, on yellow")
touch("_buttonPortrait")
touch("portrait_05")
expect(sees("Reach level 3") and not sees("_previewButton") and not sees("_colors"), "a locked one only says its task")
screenshot("portraits-locked.png")

reach_level(3)
wait(1.5)
expect(sees("_availableGroup/portrait_05/_newSign"), "a portrait that is earned meanwhile moves up as new")
screenshot("portraits-new.png")
restart()
wait(0.5)
expect(sees("_newPortraitsSign"), "the display marks the new one, also after a restart")

touch("_buttonPortrait")
touch("portrait_05")
local _, top, right, bottom = area("_colors")
touch({right - 0.04, (top + bottom) / 2})
screenshot("portraits.png")
touch("Choose")
expect(is_on_blue() and not sees("_newPortraitsSign"), "the display shows the choice")
screenshot("portraits-display.png")

touch("_buttonPortrait")
touch("_showPortraitToggle")
touch("_closeButton")
restart()
wait(0.5)
expect(not sees("_buttonPortrait"), "the portrait stays off the display")
touch("_buttonSettings")
touch("_portraitButton")
wait(0.5)
expect(sees("portrait_05/_selectedSign"), "the choice is kept")
touch("_showPortraitToggle")
touch("_closeButton")
expect(is_on_blue(), "the portrait is back, on its colour")
