-- The hand of the lessons stays on its target, and their bubble keeps out of its way. The lessons are in lessons/.

local Bubble = "Bubble/_shape"

local function lies_in(place, thing)
    local left, top, right, bottom = area(thing)
    return place[1] > left and place[1] < right and place[2] > top and place[2] < bottom
end

local function point_at(name)
    script(("showArrow(%q, 0, 0, 0, false, -1)"):format(name))
    wait(0.6)
    return hand()[1]
end

wait(1)
script("showBubble('Tutorial_first_egg_1')")
wait(0.3)
expect(not sees(Bubble), "a line waits half a second")
script("hb()")
wait(1)
expect(not sees(Bubble), "a line that is withdrawn meanwhile never comes")

script("showBubble('Tutorial_first_egg_1')")
wait(1)
expect_equal(text("Bubble/_name"), "Granny Hazel", "the speaker")
script("showBubble('Tutorial_first_egg_1')")
wait(0.4)
expect(sees(Bubble), "the same line again changes nothing")

for _, width in ipairs{1200, 2000, 1600} do
    resize(width, 900)
    for _, button in ipairs{"_buttonShop", "_buttonExp", "_buttonWorkers", "_buttonSettings"} do
        expect(lies_in(point_at(button), button), "the hand is on " .. button)
        local left, top, right, bottom = area("_fingerIcon/Hand")
        expect(math.min(left, top, 1 - right, 1 - bottom) > 0, "the whole hand is on the screen at " .. button)
    end
end

-- The henhouse is scrolled through the bubble's places.
point_at(object("Henhouse"))
local x, z = stands("Henhouse")
local first, has_moved = middle(Bubble), false
for step = -6, 8 do
    look_at(x + step, z + step)
    wait(0.6)
    expect(not lies_in(hand()[1], Bubble), "the bubble leaves the henhouse in view")
    local place = middle(Bubble)
    has_moved = has_moved or math.abs(place[1] - first[1]) + math.abs(place[2] - first[2]) > 0.1
end
expect(has_moved, "the bubble has had to step aside")

look_at(x, z)
wait(0.6)
tap(hand()[1])
wait(1.5)
expect(sees("UIWindowPasture"), "a tap where the hand taps opens the henhouse")

script("tutorStop()")
wait(0.5)
expect(not hand() and not sees(Bubble), "both go")
