#include "game/economy/spending/UIWindowResourcesSpendBuild.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UIWindowResourcesSpendBuild)

void UIWindowResourcesSpendBuild::Initialize() {
    UIWindowResourceSpendBase::Initialize();
    IsIgnoreDefaultBackground = true;
    _upgradeValue = _description.Get();
    _onSpendClickPersistent.Add(this, [] { SoundEngine::PlaySound("building_unwrap"); });
}

void UIWindowResourcesSpendBuild::SetContent(Content content) {
    SetupCost(std::move(content.Cost), std::move(content.OnYesClick), std::move(content.OnManuallyClose));
    SetLocales(content.Label, content.Description, content.ButtonLocale);
    SetLocaleParameters(content.Values);
    SetBigButton(content.BigText);
    WindowName = std::move(content.WindowName);
    EventAggregator::instance->HandleWindowSetContent(this);
}

void UIWindowResourcesSpendBuild::SetLocales(std::string_view label, std::string_view description,
                                             std::string_view buttonLocale) {
    _description->SetTerm(description);
    SetShown(_description, !description.empty());
    _yesButton->SetTerm(buttonLocale);
    SetLabel(label);
}

void UIWindowResourcesSpendBuild::SetBigButton(bool isBig) {
    constexpr float BigWidth = 560, UsualWidth = 326, WidestWidth = 670;
    _yesButton->GetNode()->Get<RectFrame>()->SetSizeLimits({isBig ? BigWidth : UsualWidth, 0}, {WidestWidth, 0});
}

}  // namespace game
