#pragma once

#include "game/economy/spending/UIWindowResourceSpendBase.h"

namespace engine {
class Image;
}

namespace game {

/// Asks for the materials that start a construction, lead to its next stage, or finish it.
class UIWindowResourcesStageBuild : public UIWindowResourceSpendBase {
public:
    static constexpr int NotStarted = -1;

    struct Content {
        std::vector<ItemPileState> Cost;
        /// The seconds of building that follow the payment.
        float Time = 0;
        /// The key of the building's name.
        std::string Label;
        int Stage = NotStarted, TotalStages = 0;
        Callback<> OnAccept, OnManuallyClose;
    };

    void SetContent(Content content);
    void SetBack(const std::string& picture);
    void SetLabel(std::string_view label) override;
    UIButton* AcceptButton() const override;

private:
    void Initialize() override;

    Ref<Node> _statusLayout, _timerObject;
    Ref<Text> _stage, _timerCaption;
    Ref<UIButton> _buttonFinish;
    Ref<Image> _back;

    BOOST_DESCRIBE_CLASS(UIWindowResourcesStageBuild, (UIWindowResourceSpendBase), (), (),
                         (_statusLayout, _timerObject, _stage, _timerCaption, _buttonFinish, _back))
};

}  // namespace game
