#include "game/people/window/CommunalCapacityPanel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/farm/BuildingsManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/PlayerState.h"

namespace game {

COMPONENT(CommunalCapacityPanel)

void CommunalCapacityPanel::Initialize() {
    UIBase::Initialize();
    _button->OnClick.Add(this, [] {
        UIManager::instance->DeactivateAllTop(false);
        WorkersManager::instance->OpenWorkerAccounting();
    });
}

void CommunalCapacityPanel::Enabled() {
    const BuildingsState& town = BuildingsManager::instance->State();
    UpdateCapacity(WorkersManager::instance->WorkersCount(), town.CommunalCount, town.CommunalCapacity);
}

void CommunalCapacityPanel::UpdateCapacity(int workersCount, int housesCount, int capacity) {
    _workers->SetText(std::to_string(workersCount));
    _workers->Ink = workersCount < capacity ? Color() : _fullColor;
    _housesBar->SetProgress(static_cast<float>(housesCount), static_cast<float>(capacity),
                            {.Time = 0.1f, .KillPrevious = true});
    _full->SetActive(housesCount >= capacity);
}

}  // namespace game
