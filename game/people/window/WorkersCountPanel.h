#pragma once

#include "game/economy/counters/CountPanel.h"

namespace game {

/// The counter on the display's button for workers: how many have nothing to do, and how many things for them are new.
class WorkersCountPanel : public CountPanel {
public:
    std::string_view ItemName() const override { return {}; }

private:
    void Initialize() override;
    void SetWorkersInfo();
    void UpdateNewWorkerItemsCount(int newCount);

    Ref<Text> _newItemsCount;
    Ref<Node> _newItemsNotify;

    BOOST_DESCRIBE_CLASS(WorkersCountPanel, (CountPanel), (), (), (_newItemsCount, _newItemsNotify))
};

}  // namespace game
