-- What a player who leaves is told, and where the camera looks when they come back.

local function expect_planned(event, minutes, words)
    local id, comes_in, body = planned(event)
    expect(id > 0, event .. " is planned")
    expect_near(comes_in, minutes, 0.5, "the minutes until " .. event)
    expect(body:find(words), event .. " says '" .. body .. "'")
end

local function expect_camera_at(place, what)
    local x, z = stands(place)
    local _, width, depth = shape(place)
    local camera_x, camera_z = camera()
    expect_near(camera_x, x + width / 2, 3, what)
    expect_near(camera_z, z + depth / 2, 3, what)
end

prepare("level-8")
script("clearStorage()")
for good, amount in pairs({Corn = 5, Egg = 7, Flour = 3}) do set_count(good, amount) end
local bakery = put("Bakery")
assign(add_worker("None"), bakery)
for _ = 1, 2 do queue(bakery, "Recipe_Bread") end

step("_buttonSales")
step("Lane 1/Box 2")
step("Fill")
wait(0.5)
step("Fill")
wait(3)
step("UIWindowSalesLoad/_closeButton")

-- The truck is back within five minutes, and two loaves take six.
hide_window()
expect_planned("VazezaziArrived", 5, "truck")
expect_planned("ProdNoQueue", 15, "All done at the bakery")
expect_planned("MultipleDays", 30 * 60, "hens")
expect_equal(planned("CanCollect"), 0, "what matters less than the truck, at the same mark,")
show_window()
wait(2)
expect_equal(planned("ProdNoQueue"), 0, "the notification for a player who is back")

step("_buttonSettings")
step("Language")
step("Deutsch")
wait(2)
hide_window()
expect_planned("ProdNoQueue", 15, "Bäckerei: Alles fertig")
show_window()
wait(20)

-- A notification leads to its building, although the truck matters more.
look_at(205, 230)
reopen_from("ProdNoQueue")
wait(2)
expect_camera_at(bakery, "the camera after the bakery's notification")
expect(reported():find('"MessageType":"ProdNoQueue"', 1, true), "the tap is reported")
screenshot("notifications-bakery.png")

look_at(205, 230)
close_for(1)
wait(6)
screenshot("notifications-truck.png")
step({0.5, 0.42})
expect(sees("UIWindowSalesLoad"), "any other start shows the truck that has come back")

-- The letter that was announced is in the mailbox as that opens.
close_everything()
deliver_mail()
wait(4)
reach_level(10)
wait(5)
close_everything()
reopen_from("NewMail", 11)
wait(3)
expect(sees("Vom Postboten"), "the announced gift is shown")
close_everything()

-- Other letters don't take the camera from what a notification has called the player to.
for good, amount in pairs({Corn = 5, Egg = 7, Flour = 3}) do set_count(good, amount) end
script("mail_m(60)")
for _ = 1, 2 do queue(bakery, "Recipe_Bread") end
reopen_from("ProdNoQueue", 15)
wait(4)
expect_camera_at(bakery, "the camera, with new mail waiting,")
