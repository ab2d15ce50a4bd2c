-- He unloads what the trucks have brought, fills their boxes, and buys another truck when he can well afford it.

Trucks = {}

local function unload()
    for reward in function() return touchable("_rewardsParent/Reward *") end do
        if says("Menu_storage_is_full_message") then return end
        touch(reward)
        Diary.note("crates")
        wait(1)
    end
end

local function fill_boxes()
    for _, lane in ipairs(things("Lane *")) do
        local box = things(lane.name .. "/_boxesParent/Ready")[1]
        if box then
            touch(box)
            while watch(function() return touchable("Box Popup/Fill") end, 0.6) do
                touch("Box Popup/Fill")
                Diary.note("boxes")
                wait(0.5)
            end
        end
    end
    Plan.wishes.trucks = {}
    for _, box in ipairs(things("_boxesParent/Open")) do
        table.insert(Plan.wishes.trucks, {good = box.picture, count = tonumber(box.text:match("%d+$"))})
    end
end

local function buy()
    local button = touchable("_buyPanel/Buy")
    if not button or number(button.text) > Building.spare_coins() / 2 then return end
    touch(button)
    touch("UIWindowResourcesBuy/_yesButton")
    Diary.note("trucks")
end

local function hurry_one()
    local video = touchable("Lane */Video")
    if not video or not Diary.is_due("hurry a truck", 4) then return end
    touch(video)
    wait(7)
    Diary.note("truck videos")
end

function Trucks.serve()
    if not sees("_buttonSales") then return end
    touch("_buttonSales")
    await("UIWindowSalesLoad/_closeButton")
    wait(2)
    hurry_one()
    if sees("_rewardsParent/Reward *") then
        unload()
        wait(3)
    end
    fill_boxes()
    buy()
end
