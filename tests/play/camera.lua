-- Dragging, flinging and zooming the farm.
stage("yard")
local function moved_since(x, z)
    local now_x, now_z = camera()
    return math.sqrt((now_x - x) ^ 2 + (now_z - z) ^ 2)
end
local function zoom() return select(3, camera()) end

-- The ground stays under the finger, and rests where it was let go.
local before = middle("Hen")
drag(before, {before[1] + 0.25, before[2] - 0.3})
wait(1)
expect_near(middle("Hen")[1], before[1] + 0.25, 0.04, "the hen's place across")
expect_near(middle("Hen")[2], before[2] - 0.3, 0.06, "the hen's place down")

-- A fling glides on and comes to rest; a press catches it.
fling({0.5, 0.3}, {0.5, 0.45})
local x, z = camera()
wait(2.5)
expect(moved_since(x, z) > 3, "the farm glides on")
x, z = camera()
wait(0.5)
expect_equal(moved_since(x, z), 0, "the glide after it has ended")

fling({0.5, 0.45}, {0.5, 0.3})
press({0.5, 0.5})
x, z = camera()
wait(0.5)
release()
expect_equal(moved_since(x, z), 0, "the glide after a press")

-- The wheel and two fingers keep to the range.
wheel({0.5, 0.5}, 1)
wait(1.5)
expect_near(zoom(), 1.69 * 0.75, 0.02, "the zoom after one notch")
pinch({0.5, 0.5}, 0.1, 0.8)
expect(zoom() < 0.85, "a pinch stretches beyond the nearest view")
wait(1.5)
expect_near(zoom(), 0.9, 0.02, "the zoom after springing back")
screenshot("camera-nearest.png")
for _ = 1, 8 do
    wheel({0.5, 0.5}, -1)
    wait(0.3)
end
wait(1)
expect_near(zoom(), 2.4, 0.02, "the farthest zoom")

-- However far the player goes, there is land to the edge of the screen.
for _, way in ipairs({{"north", 0.5, 0.8}, {"east", 0.2, 0.5}, {"south", 0.5, 0.2}, {"west", 0.8, 0.5}}) do
    local name, to = way[1], {way[2], way[3]}
    for _ = 1, 8 do
        fling({0.5, 0.5}, to)
        wait(0.5)
    end
    x, z = camera()
    expect(x >= 192 and x <= 256 and z >= 176 and z <= 240, "the view stays on the map")
    screenshot("camera-" .. name .. ".png")
    for _, corner in ipairs({{0.001, 0.001}, {0.999, 0.001}}) do
        local red, _, blue = color(corner)
        expect(red < 0.75 or blue < 0.95, "no sky shows in the " .. name)
    end
end
expect_refused("is not to be seen", tap, "Red House")
