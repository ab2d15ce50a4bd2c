-- Volumes, typing, lists and drags, on the gallery's second page.
listen()
key("F1")
step("Gallery", 1)
tap("Try it out")

local function along(thing, share)
    local left, top, right, bottom = area(thing)
    return {left + (right - left) * share, (top + bottom) / 2}
end

local function music_loudness()
    wait(0.5)
    loudness()
    wait(4)
    return loudness()
end

local function tap_loudness()
    wait(0.5)
    loudness()
    step("EN", 0.5)
    return loudness()
end

local Silence = 1e-4
local full = music_loudness()
expect(full > 0.005, "the music is heard")
drag("Music/_slider/_knob", along("Music/_slider", 0.5))
local half = music_loudness()
expect(half > Silence and half < full / 2, "the music is quieter at half of its slider")
local knob = middle("Music/_slider/_knob")[1]
tap("Music/_switch")
expect(music_loudness() < Silence, "the music is off")

local loud_tap = tap_loudness()
tap(along("Effects/_slider", 0.5))
local quiet_tap = tap_loudness()
expect(quiet_tap > Silence and quiet_tap < loud_tap / 2, "taps are quieter at half of their slider")
drag("Effects/_slider/_knob", along("Effects", 0))
expect(tap_loudness() < Silence, "taps are silent")
expect(sees("Effects/_inactiveImage"), "a slider at its start switches off")

tap("Music/_switch")
expect_near(middle("Music/_slider/_knob")[1], knob, 1e-3, "the knob of music that is on again")
expect(music_loudness() > Silence, "the music is back")

-- Typing
tap("_field")
write("Розаx")
key("Backspace")
write(" <b>ß")
expect_equal(text("_greeting"), "Hello, Роза <b>ß!", "the greeting")
key("Return")
write("more")
expect_equal(text("_field"), "Роза <b>ß", "the field after Enter")

-- 5,000 rows: by finger, by wheel, and by the bar to the end
fling("Row 7", "Row 2")
wait(3)
expect(not sees("Row 7"), "a thrown list rolls on")
wheel("LongList", 100)
wait(0.5)
expect(sees("Row 1"), "the wheel brings the first row back")
drag("LongList/_handle", {middle("LongList/_handle")[1], 0.999}, 3)
wait(0.5)
expect(sees("Row 5000") and not sees("Row 4980"), "the list is at its end")
expect(select(4, area("Row 5000")) < select(4, area("LongList")) - 0.005, "the last row is whole")

-- Snapping
drag(along("SnapList", 0.8), along("SnapList", 0.33))
wait(1)
expect_near(middle("SnapList/Farm bread")[1], middle("SnapList")[1], 1e-3, "the middle of the third card")

-- Three drags
local home = middle("EggCell/Image")
local function expect_egg_at_home(outcome)
    wait(0.4)
    expect_equal(text("_outcome"), outcome, "the outcome")
    expect_near(middle("EggCell/Image")[1], home[1], 1e-4, "the place of the egg")
end

drag("EggCell/Image", "Refusing")
expect_egg_at_home("Back in its place")
drag("EggCell/Image", "Accepting")
expect_egg_at_home("Delivered!")
expect_equal(text("Accepting/_number"), "1", "what the basket holds")

press("EggCell/Image")
move("Vanishing")
expect(not sees("Vanishing"), "the ghost has gone")
screenshot("gallery-dragging.png")
release()
expect_egg_at_home("Back in its place")
wait(2)
expect(sees("Vanishing"), "the ghost is back")
