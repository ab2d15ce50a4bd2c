// Not in use: a field has a single place for a worker, which its worker panel shows.
#pragma once

#include "game/interface/UIBase.h"

namespace engine {
class Text;
}

namespace game {

class UIButton;
class UIDialogWorkerItem;
class UIWindowField;

/// One of a field's places for workers: a tap sends away who has it, or calls the nearest free worker.
class UIFieldWorkerSlot : public UIBase {
public:
    void SetContent(int index, UIWindowField& parent);

private:
    void Initialize() override;
    void UpdateView();
    void HandleSlotClicked();

    Ref<UIButton> _assignArea, _assignButton;
    Ref<Node> _emptyShadow, _nameField;
    Ref<Text> _name;
    Ref<UIDialogWorkerItem> _worker;

    Ref<UIWindowField> _parent;
    int _index = 0;

    BOOST_DESCRIBE_CLASS(UIFieldWorkerSlot, (UIBase), (), (),
                         (_assignArea, _assignButton, _emptyShadow, _nameField, _name, _worker))
};

}  // namespace game
