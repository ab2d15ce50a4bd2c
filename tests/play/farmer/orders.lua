-- He delivers what he can, and works towards the orders that lack least.

Orders = {}

local TooMuch = 15  -- goods that an order lacks

local function open_board()
    Popups.clear()
    touch("_buttonRequests")
    await("Order 1")
end

local function read(card)
    touch(card)
    wait(0.1)
    local order = {short = 0}
    for _, cell in ipairs(things("_itemHolder/*")) do
        local held, count = number(cell.text)
        if cell.name == cell.picture and count then
            table.insert(order, {good = cell.picture, count = count})
            order.short = order.short + math.max(count - held, 0)
        end
    end
    return order
end

local function take_gift()
    local delivered, needed = number(text("UIWindowRequestList/_progressBar"))
    if not needed or delivered < needed then return end
    touch("_tooltipButton")
    wait(1)
    Diary.note("gifts")
    open_board()
end

-- A video counts among these.
local function deliverable()
    for _, card in ipairs(things("Order *")) do
        if sees(card.name .. "/_completionMark") then return card end
    end
end

function Orders.deliver()
    open_board()
    for card in deliverable do
        local isVideo = sees(card.name .. "/_adGroup")
        touch(card)
        touch("_acceptButton")
        Diary.note(isVideo and "videos" or "orders")
        wait(isVideo and 7 or 1)
        open_board()
        take_gift()
    end

    local orders = {}
    for _, card in ipairs(things("Order *")) do
        local order = sees(card.name .. "/_stickersParent") and read(card)
        if order and order.short > TooMuch and touchable("_removeButton") then
            touch("_removeButton")
            Diary.note("declined")
            wait(0.8)
        elseif order then
            table.insert(orders, order)
        end
    end
    table.sort(orders, function(a, b) return a.short < b.short end)
    local wishes, total = {}, 0
    for _, order in ipairs(orders) do
        if total > Plan.room / 2 then break end
        for _, wish in ipairs(order) do
            table.insert(wishes, wish)
            total = total + wish.count
        end
    end
    Plan.wishes.orders = wishes
end
