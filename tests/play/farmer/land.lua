-- He walks round the farm in search of a sign, and buys the plot if it leaves him enough for building.

Land = {plots = 0}

local Offer = "UIWindowResourcesSpendExpansion"
local Lookouts = {}
for z = 182, 234, 13 do
    for x = 198, 250, 13 do table.insert(Lookouts, {x = x, z = z}) end
end

local price, soldOutAt = 0, 2  -- of the next plot; the level at which he last found none

local function can_afford() return price <= (Building.lacks.room and Diary.coins or Building.spare_coins() / 2) end

local function sign_in_view()
    for _, sign in ipairs(things("UIOrbExpansion/Lock")) do
        local x, y = table.unpack(sign.place)
        if x > 0.12 and x < 0.88 and y > 0.17 and y < 0.8 then return sign end
    end
end

local function ask(sign)
    touch(sign)
    if not watch(function() return sees(Offer .. "/_yesButton") end, 1) then return end
    local yes = await(Offer .. "/_yesButton")
    price = select(2, number(text(Offer .. "/_coloredCount")))
    if not can_afford() then return end
    touch(yes)
    wait(4)
    Building.lacks.room = false
    Land.plots = Land.plots + 1
    Diary.note("plots")
end

function Land.buy()
    if soldOutAt >= Diary.level or not can_afford() then return end
    for _, lookout in ipairs(Lookouts) do
        Farm.go_to(lookout)
        local sign = sign_in_view()
        if sign then ask(sign) end
        Popups.clear()
        if not can_afford() then return end
    end
    soldOutAt = Diary.level
end
