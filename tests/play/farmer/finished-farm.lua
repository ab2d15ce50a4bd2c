-- The farm with which the farmer has reached the top, with all that comes to a player, and his chores on it.
frame_rate(20)
deliver_mail()
make_offers()
give_quests()
give_hints()
teach()
prepare("top")
include("farmer/chores")
