-- Letters, gifts, buildings and workers come by mail, each of them once.

local function open_mail()
    wait(1.5)
    step("_buttonMail", 0.6)
end
local function close()
    step("UIWindowMail/_closeButton")
end
local function unbox()
    wait(4)
    step("UILootBoxReward/_buttonGet", 2)
end

prepare("level-8")
expect(not sees("_buttonMail"), "an empty mailbox has no button")
look_at(235, 200)
deliver_mail()
wait(4)
expect_near((camera()), stands("post_new"), 3, "the camera's x, at the post")
expect_equal(heard("bicycle_bell"), 1, "one ring for all that has come")
screenshot("mail-arrived.png")

-- A gift
step(object("post_new"), 0.6)
screenshot("mail-gifts.png")
expect_equal(#things("_rewardButton"), 2, "the number of gifts")
local coins, gems = count("Coin"), count("Boost")
tap("_takeAllButton")
unbox()
expect(count("Coin") == coins + 50 and count("Boost") == gems + 5, "both gifts are his")

-- A building stays in the mail until it stands.
local benches = #objects("Bench")
open_mail()
expect(not sees("_takeAllButton"), "a building is not taken with the rest")
step("_buildButton", 1.5)
expect_equal(mode(), "BuildFromStorage", "the mode")
tap("Cancel")
open_mail()
step("_buildButton", 1.5)
tap("Accept")
open_mail()
expect_equal(#objects("Bench"), benches + 1, "the number of benches")
expect_equal(count("Coin"), coins + 50, "what he has after a free bench")

-- With nothing to take it opens on the news: the server's, with its picture.
step("Lights on at the old farm", 1)
expect(sees("UIPopupNewsMessage/_picture"), "the picture has come")
screenshot("mail-letter.png")
step("UIPopupNewsMessage/_closeButton", 0.5)
expect(not sees("A letter that smells of pie"), "Granny's letter is still on its way")
close()

-- It takes two hours, whether the game runs or not.
close_for(1)
open_mail()
expect(not sees("A letter that smells of pie"), "it is not there after one hour")
advance(1.01)
wait(1.5)
expect(sees("A letter that smells of pie"), "it comes into the open mailbox")
screenshot("mail-news.png")
step("A letter that smells of pie", 0.6)
screenshot("mail-granny.png")
tap("UIPopupNewsMessage/_rewardButton")
unbox()
expect_equal(count("Coin"), coins + 150, "his coins")
expect(not sees("UIWindowMail"), "the mailbox has closed")

-- The server's gift of the second day, which doesn't hear that it has arrived.
server("off", "/income/accept")
close_for(24)
open_mail()
expect(sees("A parcel from the county"), "the parcel has come")
tap("_rewardButton")
unbox()
for _, mood in ipairs{"off", "on"} do
    server(mood, "/income/accept")
    reopen()
    open_mail()
    expect(not sees("_rewardButton"), "it doesn't come again")
    close()
end
expect_equal(count("Boost"), gems + 8, "his gems")

-- A worker waits in the mail for a bed.
local team = #workers()
script("mail_w()")
open_mail()
screenshot("mail-worker.png")
step("_hireButton", 1.5)
expect(#workers() == team and sees("UIWindowShop2"), "without a bed he is shown a house")
tap("UIWindowShop2/_closeButton")
put("House_02_small")
set_count("CityRating", 500)
open_mail()
step("_hireButton", 2)
expect_equal(#workers(), team + 1, "the number of workers")
expect_workers_in_order()

-- The made-up friends
restart()
wait(3)
step("_buttonFriends", 0.6)
screenshot("friends.png")
step("Requests", 0.3)
expect(sees("_badge/17"), "there are 17 requests")
step(things("_deleteButton")[1].place, 0.5)
expect(sees("_badge/16"), "one is deleted")
screenshot("friends-requests.png")
step(things("Accept")[1].place, 0.3)
expect(sees("We made these neighbours up. They do mean their invitations, though."), "a button says why nothing comes of it")
screenshot("friends-made-up.png")
step("_addFriendButton", 0.6)
expect(sees("Your code: 1337"), "the code shows")
step("UIWindowAddFriend/Invite", 0.3)
screenshot("friends-code.png")

-- Letters that come with the last levels
reach_level(16)
wait(4)
close_for(53)
open_mail()
step("News", 0.5)
for number, letter in ipairs{"A letter with a rattle in it", "A letter with traces of crumbs", "A letter from far away",
                             "A letter on the back of a march"} do
    step(letter, 0.6)
    screenshot(("mail-late-%d.png"):format(number))
    step("UIPopupNewsMessage/_closeButton", 0.5)
end

-- Whoever only puts the game aside for the night is here on each day, too.
step("Gifts", 0.5)
for _ = 1, 3 do
    expect(not sees("Early bird"), "three days have not passed")
    advance(24)
    wait(2.5)
end
screenshot("mail-third-day.png")
expect(sees("Early bird"), "the third day in a row brings its gift")
step("News", 0.5)

-- One that comes while he reads further down leaves him where he is, also with a finger on the list.
local function expect_place_kept(what)
    local _, top = area("A letter that smells of pie")
    script("mail_m(0)")
    wait(1)
    local _, top_after = area("A letter that smells of pie")
    expect_near(top_after, top, 0.002, what)
end
drag({0.5, 0.7}, {0.5, 0.4})
wait(1)
expect_place_kept("the letter that he reads")
press({0.5, 0.5})
move({0.5, 0.55})
expect_place_kept("the letter in his hand")
release()
wait(1)
drag({0.5, 0.4}, {0.5, 0.9})
wait(1)
screenshot("mail-two-more.png")
expect_equal(#things("a"), 2, "the letters that have come meanwhile")
