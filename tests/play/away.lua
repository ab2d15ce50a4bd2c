-- The same afternoon on three farms: one is watched, one is put aside, and one is closed in the middle.
-- All end with the same goods.

local Goods = {"Wheat", "Corn", "Egg", "EggBoiled", "Flour", "Popcorn"}
local Buildings = {"Field", "Henhouse", "EggFabric", "Windmill"}

local function holdings()
    local held = {}
    for _, good in ipairs(Goods) do held[#held + 1] = count(good) .. " " .. good end
    return table.concat(held, ", ")
end

-- `pass` lets so many seconds go by.
local function afternoon(pass)
    prepare("level-8")
    for _, good in ipairs(Goods) do set_count(good, 0) end
    set_count("Wheat", 4)
    set_count("Corn", 3)
    assign(0, put("Field"))
    assign(add_worker("Baker", 0), put("Windmill"))

    collect_all("Henhouse")
    for _, crop in ipairs{"Wheat", "Wheat", "Corn", "Carrot"} do sow("Field", "Recipe_" .. crop) end
    queue("EggFabric", "Recipe_EggBoiled")
    queue("EggFabric", "Recipe_Popcorn")
    queue("Windmill", "Recipe_Flour")
    queue("Windmill", "Recipe_Flour")
    local began = time_of_day()

    -- The mill loses its worker halfway through the first sack.
    wait(30)
    free_worker(worker_at("Windmill"))
    pass(200)
    wait(began + 250 - time_of_day())
    for _, building in ipairs(Buildings) do collect_all(building) end
    local early = holdings()

    -- The popcorn began when the egg was done, not when the player came back.
    assign(add_worker("Baker", 0), "Windmill")
    wait(began + 285 - time_of_day())
    for _, building in ipairs(Buildings) do collect_all(building) end
    expect_workers_in_order()
    return early, holdings()
end

for name, pass in pairs{
    watched = wait,
    aside = function(seconds) advance(seconds / 3600) end,
    closed = function(seconds) close_for(seconds / 3600) end,
} do
    device(name)
    local early, late = afternoon(pass)
    expect_equal(early, "2 Wheat, 1 Corn, 5 Egg, 1 EggBoiled, 0 Flour, 0 Popcorn", name .. ", after the break")
    expect_equal(late, "2 Wheat, 1 Corn, 5 Egg, 1 EggBoiled, 1 Flour, 1 Popcorn", name .. ", in the end")
end
