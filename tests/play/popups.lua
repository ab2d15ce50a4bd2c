-- The general popups fit the screen in every language, and each closes by its own button.
local popups = {
    {"Connection", "UIPopupConnection", "_closeButton"},
    {"New version", "UIPopupNewVersion", "_closeButton"},
    {"Question", "UiPopupConfirm", "_cancelButton"},
    {"Warning", "UIPopupWaringConfirm", "_confirmButton"},
    {"Bank error", "UIPopupBankError", "_okButton"},
    {"Notice", "UiPopupText", "_okButton"},
}

wait(1)
key("F1")
screenshot("devkeys.png")
key("F1")

for _, language in ipairs({"German", "Russian", "English"}) do
    key("F1")
    tap(language)
    for _, each in ipairs(popups) do
        local name, popup, button = table.unpack(each)
        key("F1")
        step(name, 0.5)
        screenshot(("%s-%s.png"):format(popup, language))
        local left, top, right, bottom = area(popup)
        expect(left > 0 and top > 0 and right < 1 and bottom < 1, popup .. " fits the screen in " .. language)
        step(popup .. "/" .. button, 0.5)
        expect(not sees(popup), popup .. " has closed")
    end
end

key("F1")
step("Connection", 0.5)
tap({0.05, 0.5})
step("_reconnect", 0.3)
expect(sees("Hourglass") and not sees("_warningSign"), "it stays open and shows that the game is connecting")
screenshot("connecting.png")
wait(3)
expect(sees("_warningSign") and not sees("Hourglass"), "the attempt has failed again")
