#pragma once

#include "game/core/EventPayloads.h"
#include "game/hud/HudButtons.h"

namespace game {

class EditModePanel;
class UINarrativeBar;
class UIOverlayBase;

/// The heads-up display, `UIManager::instance->HUD`: the counters and buttons at the screen's edges. They give way to
/// whatever opens, and come back when all is closed. The display keeps nothing of the game's state, and redraws itself
/// from the hub's news.
class UIHUD : public HudButtons {
public:
    game::EditModePanel* EditModePanel() const { return _editModePanel; }
    UINarrativeBar* NarrativeBar() const { return _narrativeBar; }
    /// Where goods land. Currencies land on their counter's icon.
    Node* DropPoint() const;

    /// Hides as much as the overlay asks for. The display does so by itself when one opens.
    void GiveWayTo(UIOverlayBase* overlay);
    /// Shows as much as what is open, playing or being edited allows. The display does so by itself when an overlay
    /// closes.
    void ComeBack();
    /// Shows what belongs to the editing of many objects, with the button that ends it.
    void SetMultipleEditPanelVisibilityAnimated(bool visible);

private:
    void Initialize() override;
    /// Tells the flights where the counters are.
    void InitializeFlights();
    void Appear();
    void UpdateEditUi(GameMode mode);
    void UpdateEditPanel();

    Ref<game::EditModePanel> _editModePanel;
    Ref<UINarrativeBar> _narrativeBar;
    Ref<Node> _editModeLabel;
    PanelGroup _multipleEditModePanels;

    BOOST_DESCRIBE_CLASS(UIHUD, (HudButtons), (), (),
                         (_editModePanel, _narrativeBar, _editModeLabel, _multipleEditModePanels))
};

}  // namespace game
