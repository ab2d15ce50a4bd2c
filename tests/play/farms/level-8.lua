-- A player of level 8, with the rewards of all levels so far and money to spend.
reach_level(8)
set_count("Coin", 20000)
set_count("Boost", 100)
wait(3)
