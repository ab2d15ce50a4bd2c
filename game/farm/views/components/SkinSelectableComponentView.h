#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/time/Clock.h"
#include "game/farm/views/components/BaseComponentView.h"

namespace cfg {
struct BuildingSkin;
struct SkinData;
}  // namespace cfg

namespace game {

class UIContextMenuSkinSelect;

/// Why a look is put on. `Init` restores the saved one; the others are the player's choice.
enum class ApplySkinSources { Init, OnBuildComplete, EditMOde };

/// Lets a building wear another look: the template of a skin takes the place of its "Geo". While the building is
/// picked up, a menu offers its looks; what was only tried on is taken off when it is dropped.
class SkinSelectableComponentView : public BaseComponentView {
public:
    /// Whether the player may choose now.
    bool CanChange = true;
    /// `OnSetSkin` comes after a look was shown, `OnApplySkin` after one was saved.
    Event<> OnSetSkin, OnApplySkin;

    void Init(SceneObjectView& view) override;
    void OnSelect() override;
    void OnDeselect() override;

    /// The key of the building's name.
    const std::string& BuildingName() const;
    const cfg::SkinData& SkinData() const;
    /// The id of the saved look.
    const std::string& GetCurrentSkin() const;

    /// Tries a look on. A skin without a template is the building's own model.
    void SetSkin(const cfg::BuildingSkin& skin) { Show(&skin); }
    /// Shows the look and saves it.
    void ApplySkin(const cfg::BuildingSkin& skin, ApplySkinSources source);
    void SetDefault();
    /// Puts the saved look back on.
    void Revert();
    /// Whether the menu of its looks is open.
    bool IsChoosing() const;
    void SetSkinsActive(bool isActive) { _skinsContainer->SetActive(isActive); }
    void OpenSkinSelection();

private:
    void ShowSaved();
    void Show(const cfg::BuildingSkin* skin);

    Ref<Node> _skinsContainer;
    const cfg::BuildingSkin* _shownSkin = nullptr;
    Ref<UIContextMenuSkinSelect> _menu;
    PendingCall _openSelectDelay;
};

}  // namespace game
