-- He counts his goods, enlarges the storage when he can, and sells what nobody needs when it gets full. He begins
-- with that after it has been full for the first time.

Storage = {}

local Shelves, Slots = "Shelves/_scrollList", "Shelves/_itemButton"
-- What he keeps of a material. Enlarging the storage takes more of these three each time.
local Handful, Kept = 8, {Planks = 25, Bricks = 25, Nails = 25}

local function fill() return number(text("_inventoryFillProgressBar/_textCaption")) end

local function open()
    Popups.clear()
    touch("_buttonStorage")
    await("_upgradeButton")
end

local function take_stock()
    Plan.stock, Plan.room = {}, select(2, fill())
    browse(Shelves, Slots, function(slot) Plan.stock[slot.picture] = number(slot.text) end)
end

local function enlarge()
    if not sees("Enlarge") then return end
    touch("_upgradeButton")
    if Popups.pay("UIWindowResourcesSpendBuild") then Diary.note("enlargements") end
    await("_upgradeButton")
end

local function excess_of_material(good) return Plan.has(good) - (Kept[good] or Handful) end

-- What he has most to spare of; failing that, what he has most of.
local function least_needed()
    local _, spare = Plan.reckon()
    local best, most = nil, -math.huge
    for good, held in pairs(Plan.stock) do
        local excess = (Plan.recipes[good] and spare[good] or excess_of_material(good)) + held / 100
        if held > 0 and (excess > most or excess == most and good < best) then best, most = good, excess end
    end
    return best
end

-- The bubble offers half the stack.
local function sell(good)
    local function find() return browse(Shelves, Slots, function(slot) return slot.picture == good and slot end) end
    local slot = find()
    if not slot then
        open()
        slot = find()
    end
    touch(slot)
    local button = await("_saleButton")
    local count = number(text("SaleWindow/_itemsCount"))
    touch(button)
    Plan.gain(good, -count)
    Diary.note("sold", count)
    wait(0.4)
end

-- The trucks bring more materials than a large farm has a use for, and they would lie where the harvest should.
local function has_hoard()
    for good, held in pairs(Plan.stock) do
        if not Plan.recipes[good] and excess_of_material(good) > held / 2 then return Plan.has_been_full() end
    end
    return false
end

function Storage.tidy()
    open()
    if Plan.has_been_full() and fill() > Plan.room / 2 then enlarge() end
    take_stock()
    while fill() > Plan.too_full() or has_hoard() do sell(least_needed()) end
end
