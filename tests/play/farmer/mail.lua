-- He takes the gifts from his mailbox, and glances at the news.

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
