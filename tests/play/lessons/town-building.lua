-- The barber's first stage: from the site's window, as in play, and from the shop, as a quest would start it.
include("lessons/harness/harness")

local Name = "TutorialSequenceQuestBuildSocial"

local function begin()
    prepare("level-8")
    teach(Name)
    set_count("Planks", 0)
    set_count("Bricks", 0)
end

local function afterwards()
    expect_equal(#objects("Construction_Barbershop_2"), 1, "sites in their second stage")
    expect(count("Planks") + count("Bricks") == 0 and count("Boost") == 100, "it has cost and left nothing")
end

local function unaided()
    local button = things("UIWindowBuildRatingHint/_closeButton")[1]
    if button and button.touchable then tap(button.place) end
    return button ~= nil
end

play_lesson{name = Name, unaided = unaided, afterwards = afterwards, begin = function()
    begin()
    local site = put("Construction_Barbershop_1")
    advance(1)
    look_at(stands(site))
    wait(2)
    tap(object(site))
end}

play_lesson{name = Name, unaided = unaided, afterwards = afterwards, begin = function()
    begin()
    start_lesson(Name)
end}

-- The player may take the site to another place before it is built.
device("chooser")
begin()
start_lesson(Name)
while mode() == "Game" do
    if hand() then Pupil.imitate((hand())) end
    wait(1)
end
wait(1)
local x, y = carried()
drag(ground(x + 2, y + 2), ground(x + 1, y + 2), 1)
expect_equal(carried(), x - 1, "where it has been dragged")
