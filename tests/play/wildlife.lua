-- Sparrows, butterflies, fish and birds, and what taps do to them.

local function expect_doing(spot, wanted, what) expect_equal(creature(spot[1], spot[2]), wanted, what) end
local function touch(spot) tap(ground(spot[1], spot[2])) end
local sparrow, neighbour, flowers = {227.4, 216.4}, {226.6, 217}, {225, 213.5}

look_at(224, 212)
wheel({0.5, 0.5}, 30)
wait(7)
expect_doing(sparrow, "idle_small", "a sparrow that has settled")
expect_doing(flowers, "idle", "the butterfly")

steps("_editModeButton")
touch(sparrow)
wait(0.6)
expect_doing(sparrow, "idle_small", "while the farm is arranged")
steps("_editModeCloseButton")

sounds()
touch(sparrow)
wait(0.6)
expect_doing(sparrow, "feed", "after the first tap")
expect(sounds():find("rustle"), "feeding is heard")
screenshot("wildlife.png")
wait(7)
expect_doing(sparrow, "idle_small", "after its meal")
touch(sparrow)
touch(flowers)
wait(0.4)
expect_doing(sparrow, "out", "after the second tap")
expect_doing(flowers, "out", "the butterfly of tapped flowers")
expect_doing(neighbour, "idle_small", "the sparrow beside it")
screenshot("wildlife-leaving.png")

-- Taps on its empty place don't keep it away for longer, but one as it lands does.
wait(20)
touch(sparrow)
wait(10)
expect_doing(sparrow, "in", "half a minute later")
expect_doing(flowers, "in", "the butterfly then")
touch(sparrow)
expect_doing(sparrow, "out", "a sparrow that is tapped as it lands")

look_at(243, 219.5)
wait(1)
step("Pond Tree", 0.4)
screenshot("pond.png")
