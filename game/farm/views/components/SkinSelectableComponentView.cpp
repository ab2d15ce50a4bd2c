#include "game/farm/views/components/SkinSelectableComponentView.h"

#include "engine/scene/Template.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/NotYet.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/views/SmallViews.h"
#include "game/player/state/SceneStates.h"

namespace game {

void SkinSelectableComponentView::Init(SceneObjectView& view) {
    BaseComponentView::Init(view);
    if (!_skinsContainer)
        _skinsContainer = Node::Create("Skins Container", view.OffsetTransform());
    ShowSaved();
}

std::string SkinSelectableComponentView::BuildingName() const {
    return LocalizationEngine::GetTerm(View().Model().Data().Name);
}

const cfg::SkinData& SkinSelectableComponentView::SkinData() const {
    return *View().Model().Data().SkinData;
}

const std::string& SkinSelectableComponentView::GetCurrentSkin() const {
    return View().Model().State().SelectedSkin;
}

void SkinSelectableComponentView::ApplySkin(const cfg::BuildingSkin& skin, ApplySkinSources source) {
    Show(&skin);
    View().Model().State().SelectedSkin = skin.Id;
    if (source != ApplySkinSources::Init)
        EventAggregator::instance->HandleObjectSelectSkin(&View(), &skin);
    OnApplySkin.Raise();
}

void SkinSelectableComponentView::SetDefault() {
    if (const cfg::BuildingSkin* skin = SkinData().DefaultSkin)
        ApplySkin(*skin, ApplySkinSources::Init);
    else
        Show(nullptr);
}

void SkinSelectableComponentView::Revert() {
    if (CanChange)
        ShowSaved();
}

void SkinSelectableComponentView::ShowSaved() {
    // No document has the id of a look that was never chosen, or of one that the content has lost.
    if (const cfg::BuildingSkin* saved = DB::instance->GameData.FindBuildingSkin(GetCurrentSkin()))
        ApplySkin(*saved, ApplySkinSources::Init);
    else
        SetDefault();
}

void SkinSelectableComponentView::Show(const cfg::BuildingSkin* skin) {
    if (std::exchange(_shownSkin, skin) == skin)
        return;
    _skinsContainer->DestroyChildren();
    const bool isDressed = skin && !skin->Prefab.empty() && Instantiate(PrefabPath(*skin), _skinsContainer);
    if (Node* own = View().OffsetTransform()->Find("Geo"))
        own->SetActive(!isDressed);

    View().RefitModel();
    std::ranges::for_each(Siblings(), &BaseComponentView::HandleAdditionalActiveMeshesChange);
    OnSetSkin.Raise();
}

void SkinSelectableComponentView::OnSelect() {
    if (CanChange && !dynamic_cast<PreviewView*>(&View()))
        OpenSkinSelection();
}

void SkinSelectableComponentView::OpenSkinSelection() {
    NotYet("farm: the menu of a building's looks");
}

void SkinSelectableComponentView::OnDeselect() {
    Revert();
    _openSelectDelay.Cancel();
}

}  // namespace game
