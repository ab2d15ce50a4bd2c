-- He takes the gifts from his mailbox, also those in letters.

Mail = {}

function Mail.fetch()
    if not sees("_buttonMail") or not Diary.is_due("mail", 3) then return end
    touch("_buttonMail")
    await("UIWindowMail/_closeButton")
    if touchable("_takeAllButton") then
        touch("_takeAllButton")
        Diary.note("parcels")
        wait(3)
    end
end

function Mail.read()
    if not touchable("_buttonMail") or not Diary.is_due("read letters", 4) then return end
    for _ = 1, 3 do
        touch("_buttonMail")
        touch("UIWindowMail/News")
        wait(0.6)
        local gift = touchable("_newsView/_rewardMarker")
        if not gift then return end
        touch(gift)
        touch("UIPopupNewsMessage/_rewardButton")
        Diary.note("letters")
        wait(3)
        Popups.clear()
    end
end
