#include "game/hud/CountPanel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/NotYet.h"
#include "game/core/texts/GroupDigits.h"

namespace game {

COMPONENT(CoinsCountPanel)
COMPONENT(BoostCountPanel)
COMPONENT(CityRatingCountPanel)
COMPONENT(ExperienceCountPanel)

void CountPanel::ShowCount(int count) {
    _countText->SetText(GroupDigits(count));
}

void CurrencyCountPanel::Initialize() {
    CountPanel::Initialize();
    _button->OnClick.Add(this, &CurrencyCountPanel::ShowBank);
}

void CurrencyCountPanel::ShowBank() {
    NotYet("store: open the bank");
}

void ExperienceCountPanel::ShowLevel(int level, int experience, int required) {
    LevelText->SetText(std::to_string(level));
    _countText->SetText(fmt::format("{} / {}", GroupDigits(experience), GroupDigits(required)));
    XPProgressBar->SetProgress(required > 0 ? static_cast<float>(experience) / static_cast<float>(required) : 1);
}

}  // namespace game
