-- Once a day he looks how many gems the piggy bank holds. He doesn't pay for them.

PiggyBank = {}

function PiggyBank.look()
    local icon = touchable("Offer 100")
    if not icon or not Diary.is_due("look into the piggy bank", 4) then return end
    touch(icon)
    await("UIWindowPiggyBank/_closeButton")
    Diary.note("looks into the piggy bank")
end
