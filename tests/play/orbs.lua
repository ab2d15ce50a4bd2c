-- The bubbles over the farm: they follow it, take taps first, and those that only say something go by themselves.
stage("yard")
sample_orbs(600)
advance(0.05)
wait(1)
screenshot("orbs.png")
expect_equal(text("UIOrbBlockerTimer/_timerText"), text("UIOrbSaleTimer/_timerText"), "the time that is left")

local before = middle("UIOrbHeroLevelUp/Marker")
drag({0.12, 0.55}, {0.17, 0.55})
expect(middle("UIOrbHeroLevelUp/Marker")[1] > before[1] + 0.02, "an orb travels with the farm")

step("UIOrbBlockerTimer/_timerObject", 0.5)
expect(sees("UIOrbBlockerTimer/_buttonConfirmSpeedup"), "a tap on a timer offers to finish it")
screenshot("orbs-speedup.png")
tap({0.1, 0.6})
expect(not sees("UIOrbBlockerTimer/_buttonConfirmSpeedup"), "a tap on the grass withdraws the offer")
expect(sees("UIOrbCleanEventTimer/_buttonConfirmSpeedup"), "but not one at which a lesson points")

step("UIOrbBlockerTimer/_timerObject", 0.5)
step("UIOrbBlockerTimer/_buttonConfirmSpeedup", 0.6)
step("UIWindowSpeedupConfirm/_yesButton")
screenshot("orbs-ready.png")
tap("UIOrbBlockerTimer/_buttonReady")
expect(not sees("UIOrbBlockerTimer/_buttonReady"), "the finished work is collected")

step("UIOrbFarmDialog/_text", 5)
for _, words in ipairs({"UIOrbFarmDialog/_text", "UIOrbTaskComplete/_text", "UIOrbExpansion/Lock"}) do
    expect(not sees(words), words .. " has gone")
end

pin_orb("UIOrbNoResource", 0.5, 0.8)
pin_orb("UIOrbStorageFull", 0.52, 0.8)
wait(1.5)
expect(select(3, area("UIOrbNoResource/Marker")) <= area("UIOrbStorageFull/Marker"), "two over one spot stand side by side")

for _, hint in ipairs({"BuildRating", "Workers", "Rating", "Communal", "House"}) do
    open_popup("UIWindow" .. hint .. "Hint")
    wait(0.5)
    screenshot("hint-" .. hint:lower() .. ".png")
    step("Words", 0.5)
    step(sees("Show me") and "Show me" or "_closeButton", 0.5)
    if hint == "Rating" then
        step("UIWindowShop2/_closeButton", 0.5)
    end
    expect(not sees("_closeButton"), hint .. " hint has closed")
end

open_popup("UIWindowWorkersHint")
wait(0.5)
sample_tooltips()
wait(1)
screenshot("tooltips.png")
expect(sees("Below its cell") and sees("Prize/_iconImage"), "tooltips and a prize are up")
press("Press me")
wait(0.3)
screenshot("tooltips-pressed.png")
expect(sees("_messageCaption") and not sees("Below its cell"), "a press elsewhere takes them away, and has its own")
release()
wait(1.5)
expect(not sees("_messageCaption") and not sees("Prize/_iconImage"), "that and the prize go by themselves")
step("_closeButton", 0.5)

sample_panels()
wait(0.5)
screenshot("hint-panels.png")
expect_equal(text("UIWindowLocked/_levelReq"), "Unlocks at level 12", "what a closed building waits for")
