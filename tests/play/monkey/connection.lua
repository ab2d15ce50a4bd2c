-- The server is out of reach for a moment, for longer than a lesson has patience, or until the game asks by itself.
function lose_connection()
    local usualRate = frame_rate(4)
    server("off")
    if math.random(2) == 1 then
        hide_window()
        show_window()
    end
    wait(any{1, 40, 120})
    server("on")
    wait(1)  -- the last request may only now turn out to have failed
    if sees("_reconnect") then pcall(tap, "_reconnect") end  -- a developer key may have covered it
    wait(1)
    frame_rate(usualRate)
end
