#pragma once

#include "engine/ui/text/Text.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace cfg {
struct Portrait;
}

namespace game {

class UIButton;
class UIButtonToggle;
class UIPortraitGroup;
class UIProfilePortrait;
class UIToggleGroup;

/// All portraits, the earned ones first, and a large preview of the one that was tapped with what earns it.
class UIWindowPortraitChange : public UIWindowBase {
    void Initialize() override;
    void Opened() override;

    void RefreshContent();
    void UpdateItems();
    void SetPreviewPortraitInfo(const cfg::Portrait& portrait);
    void HandleColorChosen(int index);
    void HandlePortraitPreviewButtonClick();

    Ref<UIPortraitGroup> _availableGroup, _unavailableGroup;
    Ref<UIProfilePortrait> _preview;
    Ref<Text> _taskStatus, _taskDescription;
    Ref<UIButton> _previewButton;
    /// The colours to choose from, in the order of `BackgroundColor`.
    Ref<UIToggleGroup> _colors;
    Ref<UIButtonToggle> _showPortraitToggle;
    const cfg::Portrait* _selected = nullptr;

    BOOST_DESCRIBE_CLASS(UIWindowPortraitChange, (UIWindowBase), (), (),
                         (_availableGroup, _unavailableGroup, _preview, _taskStatus, _taskDescription, _previewButton,
                          _colors, _showPortraitToggle))
};

}  // namespace game
