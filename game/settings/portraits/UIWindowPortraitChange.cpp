/*
 * Splits the configured portraits into those the player has and those still locked, previews one,
 * and passes the player's choices on to ProfilePortraitsManager. SetPreviewPortraitInfo records
 * the previewed portrait in _selected, which the colour and button handlers then dereference.
 * Opened previews the active portrait first, so that _selected is set by the time something is
 * tapped.
 */
#include "game/settings/portraits/UIWindowPortraitChange.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/interface/controls/buttons/UIButtonToggle.h"
#include "game/interface/controls/buttons/UIToggleGroup.h"
#include "game/interface/finding/FindManager.h"
#include "game/settings/portraits/ProfilePortraitsManager.h"
#include "game/settings/portraits/UIPortraitGroup.h"

namespace game {
namespace {

ProfilePortraitsManager& Portraits() {
    return *ProfilePortraitsManager::instance;
}

}  // namespace

COMPONENT(UIWindowPortraitChange)

void UIWindowPortraitChange::Initialize() {
    UIWindowBase::Initialize();
    _previewButton->OnClick.Add(this, &UIWindowPortraitChange::HandlePortraitPreviewButtonClick);
    _colors->OnSelectedIndexChanged.Add(this, &UIWindowPortraitChange::HandleColorChosen);
    _showPortraitToggle->OnStateChanged.Add(this, [](bool isOn) { Portraits().SetPortraitEnabled(isOn); });
}

void UIWindowPortraitChange::Opened() {
    EventAggregator::instance->OnNewPortraitUnlocked.Add(WhileOpen(), [this] { RefreshContent(); });
    // Only the lists are redrawn here, so the portrait that the player is looking at stays in the
    // preview. An unlocked portrait, by contrast, puts the preview back on the active one.
    EventAggregator::instance->OnActivePortraitChanged.Add(WhileOpen(), [this] { UpdateItems(); });
    _showPortraitToggle->GraphicalSelect(Portraits().IsPortraitEnabled());
    RefreshContent();
}

void UIWindowPortraitChange::RefreshContent() {
    UpdateItems();
    SetPreviewPortraitInfo(DB::instance->GameData.GetPortrait(Portraits().ActivePortraitId()));
}

void UIWindowPortraitChange::UpdateItems() {
    std::vector<const cfg::Portrait*> available, unavailable;
    for (const cfg::Portrait& portrait : DB::instance->GameData.GetPortraits())
        (Portraits().PortraitAvailable(portrait.Id) ? available : unavailable).push_back(&portrait);

    const Callback<const cfg::Portrait&> preview(this, [this](const auto& tapped) { SetPreviewPortraitInfo(tapped); });
    _availableGroup->SetContent(available, preview);
    _unavailableGroup->SetContent(unavailable, preview);
}

void UIWindowPortraitChange::SetPreviewPortraitInfo(const cfg::Portrait& portrait) {
    _selected = &portrait;
    const bool isAvailable = Portraits().PortraitAvailable(portrait.Id);
    _preview->SetContent(portrait);
    _taskStatus->SetTerm(isAvailable ? "Portraits_task_completed" : "Portraits_complete_task");
    _taskDescription->SetTerm(portrait.Description);
    // A locked portrait has the button only if its configuration asks for it.
    _previewButton->Show(isAvailable || portrait.ShowButton);
    _previewButton->SetTerm(isAvailable ? "Portraits_button_take" : "Portraits_button_show");
    _colors->Show(isAvailable);
    // The index of a toggle is the numeric value of its BackgroundColor, and HandleColorChosen
    // casts it back, so neither order can change alone.
    _colors->GraphicalSelect(static_cast<int>(Portraits().GetBackgroundColor(portrait.Id)));
}

void UIWindowPortraitChange::HandleColorChosen(int index) {
    // Stored first, because the preview and the lists below are to show the new colour.
    Portraits().SetNewBackgroundColor(_selected->Id, static_cast<BackgroundColor>(index));
    _preview->SetContent(*_selected);
    UpdateItems();
}

// An available portrait becomes the active one; a locked one sends the player to its target. If a
// locked one has no target, nothing happens and the window stays open.
void UIWindowPortraitChange::HandlePortraitPreviewButtonClick() {
    if (Portraits().PortraitAvailable(_selected->Id)) {
        Portraits().SetActivePortraitId(_selected->Id);
        Close();
    } else if (_selected->Target) {
        Close();  // or it would hide what is pointed at
        FindManager::instance->FindTarget(_selected->Target->Type, _selected->Target->Id);
    }
}

}  // namespace game
