-- While the window is hidden nothing moves, and afterwards the farm goes on where it was.
stage("yard")
press({0.3, 0.5})
move({0.4, 0.5}, 0.1)
hide_window()
local x, z = camera()
local cow = middle("Cow")
wait(60)
release()
expect_equal(middle("Cow")[1], cow[1], "the cow's place while nobody looks")

show_window()
move({0.7, 0.7})
wait(1)
expect_near(camera(), x, 0.5, "the view, whose drag has ended with the window")

advance(8)
tap("Blue House")
expect_equal(sounds(), "knock", "what the house says after a night")

resize(1024, 768)
tap("Blue House")
expect_equal(sounds(), "knock", "what the house says in a smaller window")
