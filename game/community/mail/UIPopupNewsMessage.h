#pragma once

#include "game/interface/overlays/UIPopupBase.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class UIButton;
struct MailNewsItem;

/// The popup of a letter that the player has opened, perhaps with a picture, a link and a gift.
class UIPopupNewsMessage : public UIPopupBase {
public:
    void SetContent(MailNewsItem& news);

private:
    void Initialize() override;
    void ShowPicture(const MailNewsItem& news);
    void TakeReward();

    Ref<Image> _picture;
    Ref<Text> _title, _bodyTitle, _text;
    Ref<UIButton> _linkButton, _rewardButton;
    Ref<MailNewsItem> _news;
    /// Owns the download of the letter's picture, so that a slow one never lands in the next letter.
    Own<Object> _download;

    BOOST_DESCRIBE_CLASS(UIPopupNewsMessage, (UIPopupBase), (), (),
                         (_picture, _title, _bodyTitle, _text, _linkButton, _rewardButton))
};

}  // namespace game
