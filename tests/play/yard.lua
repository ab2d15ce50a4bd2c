-- The first look at a small yard, and a knock at the door.
stage("yard")
expect_equal(music(), "MainTheme", "the music")
wait(1)
screenshot("yard-far.png")

local red, green, blue = color({0.2, 0.5})
expect(green > red + 0.15 and green > blue + 0.3, "the grass is green")
red, green, blue = color("Red House")
expect(red > 0.75 and red > green + 0.3, "the house has a red roof")

local touchable = {}
for _, thing in ipairs(things()) do touchable[thing.name] = thing.touchable and thing.place end
expect_near(touchable["Blue House"][1], middle("Blue House")[1], 0.02, "where the list of things has the house")

local _, roof = area("Blue House")
tap("Blue House")
expect_equal(sounds(), "knock", "what the house says")
wait(0.2)
expect(select(2, area("Blue House")) < roof - 0.005, "the house jumps")
wait(0.5)
expect_near(select(2, area("Blue House")), roof, 1e-4, "the height of the house afterwards")

drag("Blue House", {0.7, 0.25})
expect_equal(sounds(), "", "what a dragged house says")

local cow = middle("Cow")
wait(15)
local later = middle("Cow")
expect(math.abs(later[1] - cow[1]) + math.abs(later[2] - cow[2]) > 0.003, "the cow has strolled")
tap("Cow")
expect_equal(sounds(), "cow", "what the cow says")

restart()
pinch({0.5, 0.5}, 0.2, 0.2 * 1.69 / 1.2)
wait(1.5)
screenshot("yard-near.png")
