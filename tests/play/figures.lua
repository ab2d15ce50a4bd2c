-- Every look and every clip of a person, from near by: each moves, and holds what goes with it.

local clips = {
    {"idle", ""}, {"walk", ""}, {"run", ""}, {"idle_hands", "crate"}, {"run_hands", "crate"}, {"hand_wave", ""},
    {"happy", ""}, {"happy_book", "book"},
    {"feed", "dust bag_food"}, {"feed_02", "dust bag_food_02"}, {"run_feed", "bag_food"}, {"run_feed_02", "bag_food_02"},
    {"work_bowl", "bowl_whisk"}, {"work_book", "glasses book"}, {"factory_work", ""}, {"factory_sleep", ""},
    {"work_broom", "dust broom"}, {"work_shovel", "shovel"}, {"work_shovel_02", "shovel_02"},
    {"work_chop", "axe blur"}, {"work_mine", "pickaxe blur"}, {"sleep", "z"}, {"work_bowl", "bowl_whisk"},
}

local looks = {"Scarlett", "worker_elder", "worker_walnut", "worker_violet", "worker_ash"}
for number = 1, 11 do table.insert(looks, "worker_" .. number) end

stage("meadow")
wheel({0.5, 0.5}, 30)
wait(2)

local figures = {}
for index, clip in ipairs(clips) do
    local look = looks[(index - 1) % #looks + 1]
    local column, row = (index - 1) % 8, (index - 1) // 8
    figures[index] = pose(look, clip[1], 0.5 + (column - 3.5) * (0.085 + 0.015 * row), 0.3 + 0.27 * row)
end
overlay(figures[#figures], "small_pupils")

wait(0.5)
screenshot("figures.png")
local before = {}
for index, figure in ipairs(figures) do before[index] = posture(figure) end
wait(0.17)
screenshot("figures-later.png")
for index, clip in ipairs(clips) do
    expect_equal(held(figures[index]), clip[2], "what is held in " .. clip[1])
    expect(posture(figures[index]) ~= before[index], clip[1] .. " moves")
end

-- Nobody moves where nobody looks.
local unseen = pose("worker_1", "run", -0.5, 0.5)
wait(0.2)
local still = posture(unseen)
wait(0.1)
expect_equal(posture(unseen), still, "a figure off the screen")
