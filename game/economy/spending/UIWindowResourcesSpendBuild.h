#pragma once

#include "game/economy/spending/UIWindowResourceSpendBase.h"

namespace game {

/// Asks for the cost of building or enlarging something.
class UIWindowResourcesSpendBuild : public UIWindowResourceSpendBase {
public:
    /// What the popup shows. The texts are keys, and an empty one hides its place.
    struct Content {
        SpendCost Cost;
        Callback<> OnYesClick, OnManuallyClose;
        std::string Label, ButtonLocale, Description;
        /// The values for the gaps in the description.
        std::vector<OptionalParam> Values;
        /// Makes the button wide.
        bool BigText = false;
        std::string WindowName;
    };

    void SetContent(Content content);
    bool UniversalWindow() const override { return true; }

protected:
    void Initialize() override;

    Ref<Text> _description;

private:
    void SetLocales(std::string_view label, std::string_view description, std::string_view buttonLocale);
    void SetBigButton(bool isBig);

    BOOST_DESCRIBE_CLASS(UIWindowResourcesSpendBuild, (UIWindowResourceSpendBase), (), (_description), ())
};

}  // namespace game
