-- He takes what the animals have when he needs it, and buys more of them.

Pastures = {}

local products = {}  -- kind of pasture: its good

local function collect(pasture, good)
    local spots = {}
    for _, drop in ipairs(things("_dropReadyButton")) do
        if drop.picture == good and drop.touchable then table.insert(spots, drop) end
    end
    for _, drop in ipairs(spots) do
        if says("Menu_storage_is_full_message") then return end
        touch(drop)
        Plan.gain(good, 1)
    end
end

function Pastures.tend()
    for _, pasture in ipairs(Farm.all("Pasture")) do
        if not products[pasture.kind] or Plan.next_for(pasture.kind) then
            Farm.go_to(pasture)
            local ready = Farm.sign(pasture, "_button")
            if ready then
                products[pasture.kind] = ready.picture
                Plan.learn(ready.picture, pasture.kind, {})
            end
            if (ready or Farm.sign(pasture, "_noWorker")) and Farm.enter(pasture, "UIWindowPasture") then
                collect(pasture, products[pasture.kind])
                Building.extend(pasture, "animals")
            end
        end
    end
end
