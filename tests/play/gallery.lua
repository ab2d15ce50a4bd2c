-- Every control in three languages and on three screens.
local function open_gallery()
    key("F1")
    step("Gallery", 1)
end

open_gallery()
local languages = {
    {button = "EN", deliver = "Deliver", tooltip = "Cheese Made in the dairy", row = "Wheat Row 1"},
    {button = "DE", deliver = "Abliefern", tooltip = "Käse Aus der Molkerei", row = "Weizen Zeile 1"},
    {button = "RU", deliver = "Доставить", tooltip = "Сыр Из сыроварни", row = "Пшеница Строка 1"},
}
local screens = {{"16x9", 1920, 1080}, {"20x9", 2400, 1080}, {"4x3", 1440, 1080}}

for index, language in ipairs(languages) do
    resize(1920, 1080)
    tap(language.button)
    expect_equal(text("Green/Normal"), language.deliver, "the green button")
    expect_equal(text("Tooltip"), language.tooltip, "the tooltip")
    wait(0.3)
    screenshot(("gallery-%s.png"):format(language.button:lower()))

    step("_turnPage", 0.3)
    expect(text("LongList"):find(language.row, 1, true), "the rows speak " .. language.button)
    screenshot(("gallery-playground-%s.png"):format(language.button:lower()))
    tap("_turnPage")

    local name, width, height = table.unpack(screens[index])
    resize(width, height)
    wait(0.3)
    for _, part in ipairs({"Panels", "Buttons", "Cells", "Texts", "_closeButton"}) do
        local left, top, right, bottom = area("UIWindowGallery/" .. part)
        expect(left > 0 and top > 0 and right < 1 and bottom < 1, part .. " is whole at " .. name)
    end
    if index > 1 then screenshot(("gallery-%s.png"):format(name)) end
end

-- A button sounds when it is tapped, but not when it is grey or the finger slides off.
sounds()
tap("Green/Normal")
expect_equal(sounds(), "tap", "what a button says")
tap("Grey/Normal")
drag("Green/Normal", "Panels")
expect_equal(sounds(), "", "what a grey button and an abandoned one say")

step("UIWindowGallery/_closeButton", 0.5)
expect(not sees("UIWindowGallery"), "the gallery has closed")

restart()
open_gallery()
expect_equal(text("Green/Normal"), "Доставить", "the green button after a restart")
