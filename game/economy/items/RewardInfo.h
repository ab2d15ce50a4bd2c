#pragma once

#include <string_view>
#include <vector>

#include "game/interface/UIBase.h"

namespace engine {
class Text;
}

namespace game {

class UIMultiIcon;
struct ItemPileState;

/// One reward in a row of rewards, its icon first: "UI/Items/RewardInfo".
class RewardInfo : public UIBase {
public:
    /// Shows a reward. A quantity of 0 hides the view, and an unknown item has no icon.
    void SetContent(int quantity, std::string_view itemId, std::string_view prefix);
    /// Shows one pile in each view, and hides the views that are left over.
    static void Fill(const std::vector<Ref<RewardInfo>>& views, const std::vector<ItemPileState>& reward,
                     std::string_view prefix);

private:
    Ref<Text> _count;
    OptionalRef<UIMultiIcon> _icon;

    BOOST_DESCRIBE_CLASS(RewardInfo, (UIBase), (), (), (_count, _icon))
};

}  // namespace game
