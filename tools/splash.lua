-- Takes the loading screen's picture of the farm:
--
--     build/release/playtest tools/splash.lua --shots /tmp
--     convert /tmp/splash.png -resize 80% -quality 85 content/pictures/splash.jpg
stage("splash")
resize(2560, 1440)
wheel({0.5, 0.5}, -5)
look_at(228, 208)
wait(6)
screenshot("splash.png")
