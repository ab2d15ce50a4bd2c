-- The same afternoon on three farms: one is watched, one is put aside, and one is closed in the middle.
-- All end with the same goods.

local Goods = {"Wheat", "Corn", "Egg", "EggBoiled", "Flour", "Popcorn"}
local FieldX, FieldZ = 222, 198

local function holdings()
    local held = {}
    for _, good in ipairs(Goods) do held[#held + 1] = count(good) .. " " .. good end
    return table.concat(held, ", ")
end

-- Opens the building with a tap on that point of its ground, does something there, and closes it.
local function visit(building, x, z, work)
    local left, front = stands(building)
    look_at(left + 1.5, front + 1.5)
    wait(0.1)
    step(ground(left + x, front + z))
    wait(0.7)
    work()
    step(sees("UIWindowMix") and "UIWindowMix/_closeButton" or {0.03, 0.3})
end

local function start(recipes)
    return function()
        for _, recipe in ipairs(recipes) do
            step("Recipe_" .. recipe .. "/_icon")
            step("_startRecipe")
        end
    end
end

local function sweep(places)
    press("_dropCollector")
    for _, place in ipairs(places) do move(place, 0.3) end
    release()
    wait(0.5)
end

local function gather_eggs()
    sweep{middle("Hen 1"), middle("Hen 2"), middle("Hen 3")}
end

local function gather_crops()
    local function cell(x, z) return ground(FieldX + x + 0.5, FieldZ + z + 0.5) end
    sweep{cell(0, 0), cell(1, 0), cell(1, 1), cell(0, 1)}
end

local function clear_table()
    swipe_table()
    wait(0.5)
end

-- `pass` lets so many seconds go by.
local function afternoon(name, pass)
    prepare("level-8")
    for _, good in ipairs(Goods) do set_count(good, 0) end
    set_count("Wheat", 4)
    set_count("Corn", 3)
    assign(0, put("Field", FieldX, FieldZ))
    assign(add_worker("Baker"), put("Windmill"))

    visit("Field", 0.3, 0.3, start{"Wheat", "Wheat", "Corn", "Carrot"})
    visit("Henhouse", 4.3, 2, gather_eggs)
    visit("EggFabric", 1.5, 1.5, start{"EggBoiled", "Popcorn"})
    local began = time_of_day()
    visit("Windmill", 1.5, 1.5, start{"Flour", "Flour"})

    -- The mill loses its worker halfway through the first sack.
    wait(25)
    free_worker(worker_at("Windmill"))
    pass(150)
    wait(began + 195 - time_of_day())
    look_at(FieldX - 2, FieldZ + 5)
    wait(0.3)
    screenshot("away-" .. name .. ".png")
    visit("Field", 0.3, 0.3, gather_crops)
    visit("Henhouse", 4.3, 2, gather_eggs)
    for _, factory in ipairs{"EggFabric", "Windmill"} do visit(factory, 1.5, 1.5, clear_table) end
    expect_equal(holdings(), "2 Wheat, 1 Corn, 5 Egg, 1 EggBoiled, 0 Flour, 0 Popcorn", name .. ", after the break")

    -- The popcorn began when the egg was done, not when the player came back.
    assign(add_worker("Baker"), "Windmill")
    wait(began + 272 - time_of_day())
    for _, factory in ipairs{"EggFabric", "Windmill"} do visit(factory, 1.5, 1.5, clear_table) end
    expect_equal(holdings(), "2 Wheat, 1 Corn, 5 Egg, 1 EggBoiled, 1 Flour, 1 Popcorn", name .. ", in the end")
    expect_workers_in_order()
end

afternoon("watched", wait)
device("second")
afternoon("aside", function(seconds) advance(seconds / 3600) end)
device("third")
afternoon("closed", function(seconds) close_for(seconds / 3600) end)
