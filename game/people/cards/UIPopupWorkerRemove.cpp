#include "game/people/cards/UIPopupWorkerRemove.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/people/workers/IWorkersTarget.h"

namespace game {

COMPONENT(UIPopupWorkerRemove)

void UIPopupWorkerRemove::Initialize() {
    UIPopupBase::Initialize();
    _cancel->OnClick.Add(this, &UIPopupWorkerRemove::Close);
    _ok->OnClick.Add(this, &UIPopupWorkerRemove::HandleOkClick);
}

void UIPopupWorkerRemove::SetContent(const IWorkersTarget& target, Callback<> onAccept) {
    _onAccept = std::move(onAccept);
    // The name keeps its capital, which German needs also within a sentence.
    _removeLocale->SetParameters({LocalizationEngine::GetTerm(target.BuildingData().Name)});
    _deviceIcon->SetPicture(GetAssignIconPath(target.BuildingData()));
}

void UIPopupWorkerRemove::HandleOkClick() {
    std::exchange(_onAccept, {})();
    Close();
}

}  // namespace game
