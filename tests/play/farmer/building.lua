-- He builds what a level offers, workplaces first, and unwraps it when it is done. At the top he then decorates.

Building = {
    TopLevel = 16,
    lacks = {},          -- "beds", "rating", or "room" on the land
    wish = {price = 0},  -- what he saves up for: its picture, and its price in coins
}

local lookedAt     -- his level when he was last in the shop
local prices = {}  -- building's id: of its next cell or animal

-- What he may spend on things that can wait.
function Building.spare_coins() return Diary.coins - Building.wish.price end

local function place()
    touch("Accept")
    local isPlaced = watch(function() return not sees("Accept") end, 1)
    Building.lacks.room = not isPlaced
    if isPlaced then Diary.note("built") end
    wait(1)
    return isPlaced
end

-- Takes the first thing of the page that he can buy into his hand, and says whether he has.
local function pick_from(page, isPressing)
    touch(page)
    wait(0.5)
    local card = browse("Page/_scrollRect", "Page/_content/ButtonBuy", function(card)
        local function on_card(name)
            local part = nearest(things(name), card.place)
            return part and math.abs(part.place[1] - card.place[1]) < 0.07 and part
        end
        local tag = on_card("_priceText")
        if not tag or page == "Decor" and not on_card("_ratingReward") then return end
        if on_card("_requiredRating") then
            Building.lacks.rating = true
        elseif Journal.asks[card.picture] and number(tag.text) <= Diary.coins then
            return card
        elseif number(tag.text) <= Building.spare_coins() / (isPressing and 1 or 20) then
            return card
        elseif isPressing and Building.wish.price == 0 then
            Building.wish = {picture = card.picture, price = number(tag.text)}
        end
    end)
    if not card then return false end
    touch(card)
    wait(0.6)
    if sees("UIWindowCommunalHint") then
        touch("UIWindowCommunalHint/_closeButton")
        return false
    end
    return true
end

local function buy_something()
    Popups.clear()
    touch("_buttonShop")
    local lacks = Building.lacks
    Building.wish, lacks.rating = {price = 0}, false
    local pages = lacks.beds and {"Homes", "Village", "Production", "Farming", "Decor"}
                             or {"Production", "Farming", "Homes", "Village", "Decor"}
    for _, page in ipairs(pages) do
        local hasAllElse = Building.wish.price == 0 and Diary.level == Building.TopLevel
        if pick_from(page, page ~= "Decor" or lacks.rating or hasAllElse) then
            if page == "Homes" then lacks.beds = false end
            return place()
        end
    end
end

function Building.shop()
    local hasSaved = Building.wish.price > 0 and Building.spare_coins() >= 0
    if not (Diary.is_due("shop", 1) or hasSaved or lookedAt ~= Diary.level) then return end
    while buy_something() do end
    lookedAt = Diary.level
end

local function unwrap(site)
    Farm.go_to(site)
    local ready = Farm.over(site, "_buttonReady")
    if not ready then return end
    touch(ready)
    wait(1)
    if sees("UIWindowResourcesStageBuild") then Popups.pay("UIWindowResourcesStageBuild") end
    wait(3.5)
end

function Building.finish()
    for _, site in ipairs(Farm.all("ConstructionSpot", "SocialConstruction")) do
        if site.kind ~= "Construction_Fair" or Fair.is_asked_for() then unwrap(site) end
    end
end

-- In the open window of a field or pasture: buys one more cell or animal, or a finer breed, if he can well afford it.
function Building.extend(building, deed)
    local function is_cheap() return (prices[building.id] or 0) <= Building.spare_coins() / 3 end
    local button = is_cheap() and not Workers.are_short() and touchable("AnimalBuyButton")
    if not button then return false end
    touch(button)
    local yes = await("_yesButton")
    prices[building.id] = number(text("_costCaption"))
    local buys = is_cheap()
    touch(buys and yes or "MainBackground/_closeButton")
    wait(0.8)
    if buys then
        Diary.coins = Diary.coins - prices[building.id]
        Diary.note(deed)
    end
    return buys
end
