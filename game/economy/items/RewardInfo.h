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

/// One reward in a row of them, its icon first: "UI/Items/RewardInfo".
class RewardInfo : public UIBase {
public:
    /// Nothing of it hides it. An unknown id has no icon.
    void SetContent(int quantity, std::string_view itemId, std::string_view prefix);
    /// A pile for each of the views; those that are left over are hidden.
    static void Fill(const std::vector<Ref<RewardInfo>>& views, const std::vector<ItemPileState>& reward,
                     std::string_view prefix);

private:
    Ref<Text> _count;
    OptionalRef<UIMultiIcon> _icon;

    BOOST_DESCRIBE_CLASS(RewardInfo, (UIBase), (), (), (_count, _icon))
};

}  // namespace game
