#include "game/start/loading/UIPopupLoadingStopped.h"

#include "engine/app/Application.h"
#include "engine/scene/ComponentClass.h"
#include "game/player/GameController.h"

namespace game {

COMPONENT(UIPopupLoadingStopped)

void UIPopupLoadingStopped::Initialize() {
    UIServerPopupBase::Initialize();
    _quitButton->OnClick.Add(this, [] { Application::Quit(); });
    _retryButton->OnClick.Add(this, [] { GameController::Instance->RestartGame(); });
}

void UIPopupLoadingStopped::Open(std::string_view term, std::string_view detail) {
    SetVisibility(true);
    _reason->SetTerm(std::string(term));
    _detail->SetText(std::string(detail));
    _detail->GetNode()->SetActive(!detail.empty());
}

}  // namespace game
