#pragma once

// The entries, rows and pages of the mail window.

#include <string>
#include <vector>

#include "game/interface/controls/lists/ScrollListItem.h"
#include "game/player/state/MailStates.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class UIButton;
class UIScrollList;

/// What a row knows of its letter: a copy, since the server's letters may be renewed while the window is open.
struct MailItem : IScrollListItemData {
    std::string Id;
    MailCacheTypes CacheType = MailCacheTypes::None;
    int64_t StartDate = -1;
};

/// Something that can be taken out of the mailbox.
struct MailRewardItem : MailItem {
    enum class Types { Items, SceneObject, Worker };

    Types RewardType = Types::Items;
    std::string Title, Description;
    /// The path of a picture. Empty for none.
    std::string Icon;
};

/// A letter to be read.
struct MailNewsItem : MailItem {
    NewsMessageTexts Texts;
    std::string ServerPicture, LocalPicture, Link;
    int64_t EndDate = -1;
    bool HasRewardToTake = false;
    bool HasRead = false;
};

/// The row of a gift, a building or a worker.
class UIMailRewardItem : public ScrollListItem {
public:
    MailRewardItem* RewardData() const { return static_cast<MailRewardItem*>(BaseData()); }
    UIButton* TakeButton() const;

    void SetContent(IScrollListItemData* data) override;

private:
    void Initialize() override;
    void HandleElementSeen() override;

    Ref<UIButton> _rewardButton, _buildButton, _hireButton;
    Ref<Text> _caption, _description;
    Ref<Image> _picture;
    Ref<Node> _newMark;

    BOOST_DESCRIBE_CLASS(UIMailRewardItem, (ScrollListItem), (), (),
                         (_rewardButton, _buildButton, _hireButton, _caption, _description, _picture, _newMark))
};

/// The row of a letter to be read.
class UIMailNewsItem : public ScrollListItem {
public:
    void SetContent(IScrollListItemData* data) override;

private:
    MailNewsItem& News() const { return *static_cast<MailNewsItem*>(BaseData()); }
    void Initialize() override;
    void Enabled() override;
    void HandleElementSeen() override;
    void ShowTimeLeft();
    void ShowMarks();

    Ref<UIButton> _button;
    Ref<Text> _caption, _date, _timer;
    Ref<Node> _newMark, _rewardMarker, _readBackground, _newBackground;

    BOOST_DESCRIBE_CLASS(UIMailNewsItem, (ScrollListItem), (), (),
                         (_button, _caption, _date, _timer, _newMark, _rewardMarker, _readBackground, _newBackground))
};

/// A tab's page: its rows, or a word that there are none.
class UIMailView : public UIBase {
public:
    /// Shows these rows, the newest first. With `keepsPlace`, a player who reads further down goes on reading there.
    void Activate(std::vector<Own<MailItem>> entries, bool keepsPlace);
    /// Whether the player scrolls it, or it still slides.
    bool IsMoving() const;
    void Deactivate() { Show(false); }

private:
    Ref<UIScrollList> _list;
    Ref<Node> _nothing;
    std::vector<Own<MailItem>> _entries;

    BOOST_DESCRIBE_CLASS(UIMailView, (UIBase), (), (), (_list, _nothing))
};

}  // namespace game
