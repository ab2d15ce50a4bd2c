#pragma once

#include "game/interface/overlays/UIPopupBase.h"

namespace cfg {
struct TooltipData;
}

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// Tells what a closed building will be, and from which level.
class UIWindowLocked : public UIPopupBase {
public:
    void SetContent(const cfg::TooltipData& tooltipData, std::string_view title);

private:
    Ref<Image> _background;
    Ref<Text> _title, _description, _levelReq;
    Ref<Node> _locked;

    BOOST_DESCRIBE_CLASS(UIWindowLocked, (UIPopupBase), (), (), (_background, _title, _description, _levelReq, _locked))
};

}  // namespace game
