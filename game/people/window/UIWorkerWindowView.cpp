#include "game/people/window/UIWorkerWindowView.h"

#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/people/hiring/WorkerHire.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/workers/WorkersManager.h"

namespace game {

void UIWorkerWindowView::Activate(const FarmHouse* currentHouse, Callback<> onBackClick) {
    _currentHouse = currentHouse;
    _onBackClick = std::move(onBackClick);
    Show(true);
    UpdateItems();
}

void UIWorkerWindowView::UpdateCounter() {
    const std::string_view color = WorkerHire::CanHireByLimit() ? DB::UiSettings().ClearTextColor : WarningColor;
    _workerCount->SetText(fmt::format("<color={}>{}/{}</color>", color, WorkersManager::instance->WorkersCount(),
                                      WorkerHire::WorkerLimit()));
}

}  // namespace game
