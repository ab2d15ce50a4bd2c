/*
 * Shows what a pasture's current upgrade brings and costs, and buys it on confirmation. SetContent
 * shows an entry for each bonus that the level has and hides the others, so that none stays from
 * an earlier pasture.
 */
#include "game/production/pasture/UIWindowPastureUpgrade.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Production.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/spending/MissingItems.h"
#include "game/production/models/FarmPasture.h"

namespace game {

COMPONENT(UIWindowPastureUpgrade)

namespace {

// A configured icon is a path below Sprites without its extension. An empty one falls back to the
// usual picture, as "speedup" gives Sprites/Items/Animal/bonuses/speedup.png.
std::string BonusIcon(const std::string& icon, std::string_view usual) {
    return icon.empty() ? fmt::format("Sprites/Items/Animal/bonuses/{}.png", usual)
                        : fmt::format("Sprites/{}.png", icon);
}

}  // namespace

void UIWindowPastureUpgrade::Initialize() {
    UIPopupBase::Initialize();
    _yesButton->OnClick.Add(this, &UIWindowPastureUpgrade::HandleOkClick);
}

void UIWindowPastureUpgrade::SetContent(FarmPasture& pasture) {
    _pasture = &pasture;
    const cfg::AnimalUpgradeLevel& level = *pasture.GetCurrentUpgrade();
    _colorBonus->Show(bool(level.Skin));
    if (const cfg::AnimalSkinChange* skin = level.Skin)
        _colorBonus->SetContent(GetIconPath(*skin), skin->Title);
    _speedBonus->Show(bool(level.ProductionSpeed));
    if (const cfg::AnimalSpeedBonus* speed = level.ProductionSpeed) {
        // An efficiency of 0.8 shows as 20, and a missing one counts as 1 and shows as 0. Rounding
        // is needed because 1 - 0.8 falls just below 0.2, and cutting it off would show 19.
        const long percent = std::lround(100 * (1 - speed->Efficiency.value_or(1)));
        _speedBonus->SetContent(BonusIcon(speed->Icon, "speedup"), speed->Title, {std::to_string(percent)});
    }
    _multiDropBonus->Show(bool(level.MultipleDrop));
    if (const cfg::AnimalMultipleDrop* drop = level.MultipleDrop)
        _multiDropBonus->SetContent(BonusIcon(drop->Icon, "multi_drop"), drop->Title);

    const cfg::ItemPile& price = *pasture.GetCurrentUpgradePrice();
    _costCaption->SetText(GroupDigits(price.Count));
    _costIcon->SetPicture(GetIconPath(*price.Item));
}

void UIWindowPastureUpgrade::HandleOkClick() {
    // Only CannotPay leads to the offer of the missing items, without the Close below. Any other
    // result closes the popup, and so does having no pasture.
    if (_pasture && _pasture->TryUpgradeAnimal() == ProductionResult::CannotPay)
        return OfferMissing({*_pasture->GetCurrentUpgradePrice()}, {.From = PrevWindow::PastureUpgrade});
    Close();
}

}  // namespace game
