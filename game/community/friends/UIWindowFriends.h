#pragma once

#include <string>
#include <vector>

#include "game/interface/controls/lists/ScrollListItem.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace engine {
class Text;
}

namespace game {

class UIButton;
class UICountedTab;
class UIScrollList;
class UISimpleTextPopup;

/// A sketch of a window for friends. The game has no friends yet: the people in this window are made up, always the
/// same ones, and nothing is saved or sent. Of a row's buttons only the one that deletes it does something; the others
/// say so.
class UIWindowFriends : public UIWindowBase {
public:
    enum class Tabs { None, NeedHelp, FriendRequests, Friends, FindFriends, HelpedRecently };

    Tabs CurrentTab() const { return _currentTab; }
    void RefreshContent() { OpenTab(Tabs::Friends); }
    void OpenTab(Tabs tab);
    void TryDeleteFriendItem(ScrollListItem& row);
    /// Says in a bubble at the button why it does nothing.
    void ExplainFriends(UIButton& button);

private:
    void Initialize() override;
    void Opened() override;
    void UpdateRequestsCounter();

    std::vector<Ref<UICountedTab>> _tabs;
    Ref<UIScrollList> _list;
    Ref<UIButton> _addFriendButton;
    Ref<Node> _giftsView, _noFriendsToAdd, _noFriendsToHelp;
    Ref<Text> _findFriendsTimer;
    Ref<UISimpleTextPopup> _tooltip;
    std::vector<Own<IScrollListItemData>> _entries;
    Tabs _currentTab = Tabs::None;

    BOOST_DESCRIBE_CLASS(UIWindowFriends, (UIWindowBase), (), (),
                         (_tabs, _list, _addFriendButton, _giftsView, _noFriendsToAdd, _noFriendsToHelp,
                          _findFriendsTimer, _tooltip))
};

}  // namespace game
