prepare("level-8")
screenshot("shop-hud.png")
tap("_buttonShop")
wait(1)
screenshot("shop-pages.png")
for _, page in ipairs{"Production", "Farming", "Homes", "Town", "Decor"} do
    tap(page)
    wait(1)
    screenshot("shop-" .. page .. ".png")
end
