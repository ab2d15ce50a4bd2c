#include "game/farm/views/components/SkinSelectableComponentView.h"

#include "engine/scene/Template.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/farm/edit/PreviewView.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/skins/UIContextMenuSkinSelect.h"
#include "game/farm/views/components/MovableComponentView.h"
#include "game/interface/UIManager.h"
#include "game/player/state/SceneStates.h"

namespace game {
void SkinSelectableComponentView::Init(SceneObjectView& view) {
    BaseComponentView::Init(view);
    if (!_skinsContainer)
        _skinsContainer = Node::Create("Skins Container", view.OffsetTransform());
    ShowSaved();
}

const std::string& SkinSelectableComponentView::BuildingName() const {
    return View().Model().Data().Name;
}

const cfg::SkinData& SkinSelectableComponentView::SkinData() const {
    return *View().Model().Data().SkinData;
}

const std::string& SkinSelectableComponentView::GetCurrentSkin() const {
    return View().Model().State().SelectedSkin;
}

void SkinSelectableComponentView::ApplySkin(const cfg::BuildingSkin& skin, ApplySkinSources source) {
    Show(&skin);
    View().Model().ChangeSkin(skin.Id);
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

bool SkinSelectableComponentView::IsChoosing() const {
    return _menu;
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
    const Node* dress = skin && !skin->Prefab.empty() ? Instantiate(PrefabPath(*skin), _skinsContainer) : nullptr;
    if (Node* own = View().OffsetTransform()->Find("Geo"))
        own->SetActive(!dress);
    // A look that would swallow the extension says where it stands instead.
    if (Node* extension = View().OffsetTransform()->Find("Extension")) {
        const Node* place = dress ? dress->Find("Extension Place") : nullptr;
        extension->SetLocalPosition(place ? place->LocalPosition() : Vec3(0));
    }

    View().RefitModel();
    OnSetSkin.Raise();
}

void SkinSelectableComponentView::OnSelect() {
    if (!CanChange || dynamic_cast<PreviewView*>(&View()))
        return;
    if (!UIManager::instance->GetTop<UIContextMenuSkinSelect>())
        return OpenSkinSelection();
    // The menu of the building that was carried before closes first.
    _openSelectDelay =
        DelayedCall(this, DB::UiSettings().WindowCloseAnimationTime + 0.1f, [this] { OpenSkinSelection(); });
}

void SkinSelectableComponentView::OpenSkinSelection() {
    _menu = UIManager::instance->ActivateContextMenu<UIContextMenuSkinSelect>(PrevWindow::MainScreen);
    if (!_menu)
        return;
    _menu->SetContent(*this);
    View().Movable->BringIntoSight(true);
}

void SkinSelectableComponentView::OnDeselect() {
    Revert();
    _openSelectDelay.Cancel();
    if (const Ref menu = std::exchange(_menu, nullptr))
        menu->Close();
}

}  // namespace game
