-- Windows take their turns, close in every way, and give the farm back.
stage("yard")

local function close(overlay)
    step(overlay .. "/_closeButton")
end

local function farm_scrolls()
    local x, z = camera()
    drag({0.03, 0.5}, {0.03, 0.6})
    local laterX, laterZ = camera()
    return math.abs(laterX - x) + math.abs(laterZ - z) > 0.5
end

local function brightness(place)
    local red, green, blue = color(place)
    return red + green + blue
end

local grass = {0.06, 0.5}
wait(1)
local sunlit = brightness(grass)

devkey("Three windows", 0.5)
for _, window in ipairs({"UrgentWindow", "FirstWindow", "SecondWindow"}) do
    for _, other in ipairs({"UrgentWindow", "FirstWindow", "SecondWindow"}) do
        expect_equal(sees(other), other == window, "seeing " .. other .. " in the turn of " .. window)
    end
    expect(brightness({0.02, 0.5}) < sunlit * 0.85, "the farm is dimmed")
    close(window)
end
expect_near(brightness(grass), sunlit, 0.02, "the brightness of the farm afterwards")

local roof = brightness("Red House")
devkey("Highlight house", 0.5)
screenshot("highlight.png")
expect(brightness(grass) < sunlit * 0.7, "all around a highlight is dark")
expect_near(brightness("Red House"), roof, 0.05, "the brightness of what is highlighted")
resize(2600, 900)
wait(0.1)
expect_near(brightness("Red House"), roof, 0.05, "its brightness in a wider window")
resize(1600, 900)
wait(2)

key("F1")
tap("Credits")
local widths = {}
for step, seconds in ipairs({0.02, 0.17, 0.3}) do
    wait(seconds)
    local left, _, right = area("CreditsWindow")
    widths[step] = right - left
end
expect(widths[1] < widths[3] * 0.95 and widths[2] > widths[3] * 1.03, "the window grows and overshoots")
close("CreditsWindow")

-- Asked for again while it still fades.
devkey("Credits", 0.5)
screenshot("window.png")
expect_refused("is covered", tap, "Cow")
tap("CreditsWindow/_closeButton")
devkey("Credits", 0.5)
expect(sees("CreditsWindow"), "the window is back")

local paper = brightness({0.22, 0.5})
devkey("Question", 0.5)
screenshot("popup-over-window.png")
expect(brightness({0.22, 0.5}) < paper * 0.85, "the popup dims the window")
expect_refused("is covered", tap, "CreditsWindow/_closeButton")
tap(grass)
wait(0.5)
expect(sees("CreditsWindow") and not sees("UiPopupConfirm"), "a tap beside closes only the popup")
sounds()
tap(grass)
wait(0.5)
expect(not sees("CreditsWindow"), "another tap closes the window")
expect_equal(sounds(), "window_close", "all that this tap sounds like")
expect(farm_scrolls(), "the farm scrolls again")

devkey("Credits", 0.5)
devkey("Question", 0.5)
key("Escape")
wait(0.5)
expect(sees("CreditsWindow") and not sees("UiPopupConfirm"), "Escape closes only the popup")
key("Escape")
wait(0.5)
expect(not sees("CreditsWindow"), "and then the window")

devkey("Wait for server", 0.5)
screenshot("connection-blocker.png")
expect(not farm_scrolls(), "the farm stands still while the game waits")
wait(3)
expect(farm_scrolls(), "the farm scrolls after the wait")

wait(1)
sunlit = brightness(grass)  -- the view has moved, and a restart finds it there
devkey("Three windows", 0.5)
devkey("Notice", 0.5)
restart()
wait(1)
expect(not sees("MainBackground"), "nothing is open after a restart")
expect_near(brightness(grass), sunlit, 0.02, "the brightness of the farm after a restart")
expect(farm_scrolls(), "the farm scrolls after a restart")

devkey("Large window", 0.5)
for name, size in pairs({phone = {2000, 900}, tablet = {1200, 900}}) do
    resize(size[1], size[2])
    wait(0.1)
    screenshot("window-" .. name .. ".png")
    local left, top, right, bottom = area("SecondWindow")
    expect(left > 0 and top > 0 and right < 1 and bottom < 1, "the whole window is on the " .. name)
end
