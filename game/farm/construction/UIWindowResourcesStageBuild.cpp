#include "game/farm/construction/UIWindowResourcesStageBuild.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UIWindowResourcesStageBuild)

void UIWindowResourcesStageBuild::Initialize() {
    UIWindowResourceSpendBase::Initialize();
    WindowName = "StageBuild";
    _buttonFinish->OnClick.Add(this, [this] { HandleSpendClick(); });
}

void UIWindowResourcesStageBuild::SetContent(Content content) {
    SetupCost({.Price = std::move(content.Cost)}, std::move(content.OnAccept), std::move(content.OnManuallyClose));
    SetLabel(content.Label);

    const bool isLast = content.Stage == content.TotalStages;
    const bool isBetween = !isLast && content.Stage != NotStarted;
    _statusLayout->SetActive(isBetween || content.Time > 0);
    _timerObject->SetActive(content.Time > 0);
    _timerCaption->SetText(TimeUtils::GetTimeCaption(content.Time));
    SetShown(_stage, isBetween);
    _stage->SetParameters({std::to_string(content.Stage), std::to_string(content.TotalStages)});

    _yesButton->SetTerm(isBetween ? "Construction_continue" : "construction_button_start");
    SetShown(_yesButton, !isLast);
    SetShown(_buttonFinish, isLast);
}

void UIWindowResourcesStageBuild::SetBack(const std::string& picture) {
    _back->SetPicture(picture);
}

void UIWindowResourcesStageBuild::SetLabel(std::string_view label) {
    _label->SetTerm("Construction_title", {LocalizationEngine::GetTerm(label)});
}

UIButton* UIWindowResourcesStageBuild::AcceptButton() const {
    return _yesButton->GetNode()->IsActive() ? _yesButton : _buttonFinish;
}

}  // namespace game
