-- What a short visit leaves in the file that stands in for the analytics service.

-- The parameters of the first event of that name that holds the text.
local function event(name, text)
    for parameters in reported():gmatch('"event":"' .. name .. '","parameters":([^\n]*)') do
        if parameters:find(text, 1, true) then return parameters end
    end
    error("no " .. name .. " with " .. text .. " among\n" .. reported())
end

ask_for_consent()
device("new")
wait(5)
expect_equal(reported(), "", "what is reported without consent")
step("Agree and play")
wait(3)
event("LoadingStage", '"Width":1600,"Height":900')

-- Three eggs are one summary, half a minute later.
look_at(218.5, 203.5)
step(ground(220.3, 203))
for hen = 1, 3 do step("Hen " .. hen .. " Orb/_dropReadyButton") end
step({0.02, 0.45})
expect(not reported():find("ProductsCollected"), "the summary is still open")
wait(30)
event("ProductsCollected", '{"Egg":"3","ProductsReady":0,"AnimalsCount":3}')
event("RewardCollected", '"SourceType":"Pasture"')

set_count("Paintbrush", 3)
prepare("level-8")
event("LevelUp", '"Brush":3')
start_placing("FlowerBed")
wait(1)
step("Cancel")
event("BuildingPlacementResult", '"SequenceNumber":0,"BuildingCount":0,"Result":"Canceled"')

set_count("Bread", 2)
step("_buttonRequests")
event("WindowOpen", '"WindowType":"Main","Subscription":"False","SubscriptionDaysLeft":0,"source":"MainScreen"')
pin_order(1, {"Bread"})
wait(0.5)
step("Order 1")
step("_acceptButton")
wait(2)
event("OrderBoard", '"SequenceNumber":1,')
event("OrderBoard", '"Item1":"Bread","CountItem1":2,"CountItem2":0,"CountItem3":0,"OrderType":"Basic"')

step("_boostCountPanel")
step("Gems1/_buyButton")
step("UIPopupTestStore/_payButton")
wait(3)
event("PurchaseStart", '"SourceType":"Bank","Trigger":"Bank"')
event("PurchaseCompleted", '"SequenceNumber":1,"Price":0.99')
expect(reported():find('"property":"Payer","parameters":{"value":"True"}', 1, true), "he is known to pay")
