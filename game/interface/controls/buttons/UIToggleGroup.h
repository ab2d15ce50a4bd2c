#pragma once

#include <vector>

#include "game/interface/controls/buttons/UIToggleGroupElement.h"

namespace game {

/// Tabs or choices of which one is selected. An index that no tab has is ignored everywhere.
///
///     <UIToggleGroup name="_tabs" at="top-left">
///       <Add.ColumnLayout spacing="8"/>
///       <Use template="UI/Controls/Tab" name="_buttons" term="Shop_houses" icon="Signs/home"/>
class UIToggleGroup : public UIBase {
public:
    using Elements = std::vector<Ref<UIToggleGroupElement>>;

    /// False makes `Select` do nothing. The player can still choose.
    bool IsEnabled = true;
    int SelectedIndex = 0;

    Event<int> OnSelectedIndexChanged;
    Event<int> OnLockedElementClicked;

    const Elements& ButtonElements() const { return _buttons; }
    int ElementCount() const { return static_cast<int>(_buttons.size()); }

    /// Selects a tab and raises the event, also if the tab is selected already.
    void Select(int index);
    /// Shows a tab as selected without raising the event. Returns false for an index that no tab has.
    bool GraphicalSelect(int index);
    /// Raises the event, and changes nothing.
    void ChangeIndex(int index) { OnSelectedIndexChanged.Raise(index); }

    void SetClickFlag(bool receiveClicks);
    void SetElementClickFlag(int index, bool flag);
    void SetElementEnable(int index, bool enable);
    using UIBase::SetVisibility;
    void SetVisibility(int index, bool visibility);

    // Only tests call these at present.

    /// Sets the tabs in code, for a template that doesn't name them.
    void InitializeButtons(Elements buttons, int page);
    /// Destroys a tab. A negative index means the first.
    void RemoveElementByPositionId(int index);

    // Nothing calls these at present.

    void SetAllElementsEnable(bool enable);
    void SetElementText(int index, std::string_view text);
    void TestMethod_Click(int index) { Select(index); }

protected:
    void Initialize() override;

private:
    UIToggleGroupElement* ElementAt(int index) const;
    int IndexOf(const UIToggleGroupElement* element) const;
    void HandleElementClick(UIToggleGroupElement* element);

    Elements _buttons;
    Ref<UIToggleGroupElement> _selectedElement;
    std::vector<Subscription> _wiring;

    BOOST_DESCRIBE_CLASS(UIToggleGroup, (UIBase), (IsEnabled), (), (_buttons))
};

}  // namespace game
