#include "game/interface/controls/buttons/UIToggleGroup.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIToggleGroup)

void UIToggleGroup::Initialize() {
    for (Subscription& subscription : std::exchange(_wiring, {}))
        subscription.Remove();
    std::erase(_buttons, nullptr);
    for (UIToggleGroupElement* button : _buttons) {
        button->SetToggleEnabled(true);
        _wiring.push_back(button->OnClick.Add(this, [this, button] { HandleElementClick(button); }));
        _wiring.push_back(
            button->OnLockedClick.Add(this, [this, button] { OnLockedElementClicked.Raise(IndexOf(button)); }));
    }
}

void UIToggleGroup::InitializeButtons(Elements buttons, int page) {
    _buttons = std::move(buttons);
    Initialize();
    Select(page);
}

void UIToggleGroup::Select(int index) {
    if (IsEnabled && GraphicalSelect(index))
        ChangeIndex(SelectedIndex);
}

bool UIToggleGroup::GraphicalSelect(int index) {
    if (!ElementAt(index))
        return false;
    SelectedIndex = index;
    _selectedElement = ElementAt(index);
    for (UIToggleGroupElement* button : _buttons) {
        if (button)
            button->ChangeState(button == _selectedElement);
    }
    return true;
}

void UIToggleGroup::HandleElementClick(UIToggleGroupElement* element) {
    if (element != _selectedElement && GraphicalSelect(IndexOf(element)))
        ChangeIndex(SelectedIndex);
}

void UIToggleGroup::SetClickFlag(bool receiveClicks) {
    for (int index = 0; index < ElementCount(); ++index)
        SetElementClickFlag(index, receiveClicks);
}

void UIToggleGroup::SetElementClickFlag(int index, bool flag) {
    if (UIToggleGroupElement* element = ElementAt(index))
        element->SetClickFlag(flag);
}

void UIToggleGroup::SetElementEnable(int index, bool enable) {
    if (UIToggleGroupElement* element = ElementAt(index))
        element->SetToggleEnabled(enable);
}

void UIToggleGroup::SetAllElementsEnable(bool enable) {
    for (int index = 0; index < ElementCount(); ++index)
        SetElementEnable(index, enable);
}

void UIToggleGroup::SetElementText(int index, std::string_view text) {
    if (UIToggleGroupElement* element = ElementAt(index))
        element->SetText(text);
}

void UIToggleGroup::SetVisibility(int index, bool visibility) {
    if (UIToggleGroupElement* element = ElementAt(index))
        element->SetVisibility(visibility);
}

void UIToggleGroup::RemoveElementByPositionId(int index) {
    if (UIToggleGroupElement* element = ElementAt(std::max(index, 0)))
        element->GetNode()->Destroy();
    std::erase(_buttons, nullptr);
    if (_selectedElement)
        SelectedIndex = IndexOf(_selectedElement);
}

UIToggleGroupElement* UIToggleGroup::ElementAt(int index) const {
    return index >= 0 && index < ElementCount() ? _buttons[index].Get() : nullptr;
}

int UIToggleGroup::IndexOf(const UIToggleGroupElement* element) const {
    return static_cast<int>(std::ranges::find(_buttons, element, &Ref<UIToggleGroupElement>::Get) - _buttons.begin());
}

}  // namespace game
