-- What a lesson has locked looks it, and answers a tap. What is ready can be taken all the same.
include("lessons/harness/harness")

local function lead_to(name, line)
    start_lesson(name)
    follow_lesson{name = name, is_over = function() return bubble() == line end}
    wait(2)
end

local function is_grey(place)
    local red, green, blue = color(place)
    return math.max(red, green, blue) - math.min(red, green, blue) < 0.08
end

local Board, Kitchen = "TutorialSequenceTruckRequests", "TutorialSequenceJournalSecondOrder"
frame_rate(30)
teach(Board, Kitchen)

local function fry(number)
    set_count("Egg", number)
    for _ = 1, number do queue("EggFabric", "Recipe_EggBoiled") end
    advance(1)
end

fry(2)
lead_to(Board, "Tutorial_orders_4")
step(middle(object("EggFabric")), 1)
expect(not sees("UIWindowMix"), "the kitchen stays closed")
local larder = count("EggBoiled")
step("Orb of EggFabric/_button", 1)
expect_equal(count("EggBoiled"), larder + 2, "but what is ready there can be had")
step("UIOrbOrderBoard", 1)
expect(sees("UIWindowRequestList"), "the tick over the board opens it like the board itself")
follow_lesson{name = Board}

set_count("EggBoiled", 0)
fry(2)
lead_to(Kitchen, "Tutorial_SecondOrder_3")
screenshot("locked-kitchen.png")
local left, top = area("UIWindowMix/_closeButton")
expect(is_grey({left + 0.01, top + 0.03}), "a button that the lesson has locked is grey")
local cross, fried = middle("UIWindowMix/_closeButton"), count("EggBoiled")
for _ = 1, 2 do
    step(cross, 0.3)
end
expect(sees("UIWindowMix") and says("Tutorial_one_thing_at_a_time"), "whoever insists is told why it does nothing")
swipe_table()
wait(1)
expect_equal(count("EggBoiled"), fried + 2, "both eggs can be taken, although the hand points only at the first")
follow_lesson{name = Kitchen}

local House = "TutorialSequenceHouseTask"
reach_level(4)
wait(3)
teach(House)
lead_to(House, "HouseTask_hero")
for _, button in ipairs{"UIContextMenuHeroes/_closeButton", "UIContextMenuHeroes/Decline"} do
    left, top = area(button)
    expect(is_grey({left + 0.01, top + 0.03}), button .. " is grey above the heroes' cards, too")
end
follow_lesson{name = House, is_over = function() return sees("UIOrbTaskComplete") end}
wait(3)
expect(sees("UIOrbTaskComplete/_text") and not sees("ConversationPlayer/_skipButton"), "thanks can be read to the end")
wait(3)
expect(sees("ConversationPlayer/_skipButton"), "before the lesson talks on")

-- The display's guests are locked with the rest of it.
prepare("level-8")
make_offers()
hold_contests()
close_for(49)
wait(5)
step("UIWindowOffers/_closeButton", 1)
teach("TutorialSequenceCityName")
start_lesson("TutorialSequenceCityName")
wait(3)
screenshot("locked-display.png")
local offers = things("Offer *")
expect_equal(#offers, 2, "the offers that show")
for _, place in ipairs{middle("_buttonLeaderboard"), middle("_buttonPortrait"), offers[1].place, offers[2].place} do
    expect(is_grey(place), "the button at " .. place[1] .. " is grey")
end
