-- The errands of the days before the feast each end with a scene, which is read line by line.

load_farm("top.json")
wait(3)

for _, scene in ipairs{{"Ship_Lamps", 9}, {"Dance_Partner", 8}, {"Town_Picture", 9}} do
    local name, lines = table.unpack(scene)
    script(("playConv('Quests/%s_end')"):format(name))
    for line = 1, lines do
        for _ = 1, 100 do
            if sees("_endTextMarker") then break end
            wait(0.1)
        end
        wait(0.4)  -- whoever speaks steps forward
        screenshot(("scene-%s-%d.png"):format(name, line))
        step("_continueButton", 0.2)
    end
    wait(2)
    expect(not sees("_skipButton"), name .. " is over")
    expect_equal(music(), "MainTheme", "the music after " .. name)
end

look_at(228, 209)
wait(1)
for _, who in ipairs{"Pemberton", "Scarlett", "Barnaby", "Juniper"} do
    expect(sees(who), who .. " is back from the picture")
end
