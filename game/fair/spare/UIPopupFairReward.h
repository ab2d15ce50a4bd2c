#pragma once

// The game doesn't open this popup at present: prizes fly to their counters.

#include "game/interface/overlays/UIPopupBase.h"

namespace cfg {
struct Item;
}

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// Shows one prize of the fair.
class UIPopupFairReward : public UIPopupBase {
public:
    void SetContent(const cfg::Item& token, int count);

private:
    Ref<Image> _tokenIcon;
    Ref<Text> _tokenTitle, _tokenCount;

    BOOST_DESCRIBE_CLASS(UIPopupFairReward, (UIPopupBase), (), (), (_tokenIcon, _tokenTitle, _tokenCount))
};

}  // namespace game
