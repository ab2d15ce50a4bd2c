/*
 * Shows one letter in full, with its texts, picture, link and gift. The popup refers to the entry
 * of the mail page instead of copying it, so both button handlers check that it is still there.
 * Taking the gift goes through `MailManager` and ends the visit to the mailbox.
 */
#include "game/community/mail/UIPopupNewsMessage.h"

#include "engine/device/Device.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/community/MailManager.h"
#include "game/community/mail/MailViews.h"
#include "game/community/mail/UIWindowMail.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/economy/rewards/RewardPopups.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/network/NetworkEngine.h"

namespace game {

COMPONENT(UIPopupNewsMessage);

void UIPopupNewsMessage::Initialize() {
    UIPopupBase::Initialize();
    _rewardButton->OnClick.Add(this, &UIPopupNewsMessage::TakeReward);
    // Added once, and reads `_news` at the moment of the click, so it serves whichever letter was
    // set last.
    _linkButton->OnClick.Add(this, [this] {
        if (_news)
            Device::TryOpenLink(_news->Link);
    });
}

void UIPopupNewsMessage::SetContent(MailNewsItem& news) {
    using LocalizationEngine::GetLocalizedTerm;
    _news = &news;
    _title->SetText(GetLocalizedTerm(news.Texts.HeaderTitle));
    _bodyTitle->SetText(GetLocalizedTerm(news.Texts.BodyTitle));
    // A letter without a heading in the current language hides the heading's node.
    _bodyTitle->GetNode()->SetActive(!GetLocalizedTerm(news.Texts.BodyTitle).empty());
    _text->SetText(GetLocalizedTerm(news.Texts.Description));
    _linkButton->Show(Device::IsWebAddress(news.Link));
    _rewardButton->Show(news.HasRewardToTake);
    ShowPicture(news);
}

void UIPopupNewsMessage::ShowPicture(const MailNewsItem& news) {
    const bool isLocal = news.ServerPicture.empty();
    // Replaced before the local case returns, so that a download begun for an earlier letter
    // cannot overwrite a local picture either.
    _download = Make<Object>();
    // A server picture takes precedence over a local one. Until it arrives, the old picture is
    // cleared and the node stays hidden.
    _picture->SetPicture(isLocal ? news.LocalPicture : "");
    _picture->GetNode()->SetActive(isLocal && !news.LocalPicture.empty());
    if (isLocal)
        return;
    NetworkEngine::GetTexture(_download.Get(), news.ServerPicture, [this](Asset<Texture> texture) {
        // An empty texture keeps the node hidden. It is tested before the move, which may leave
        // `texture` empty.
        _picture->GetNode()->SetActive(bool(texture));
        _picture->SetTexture(std::move(texture));
    });
}

void UIPopupNewsMessage::TakeReward() {
    if (!_news)
        return;
    // The id and the cache type together name the letter. If nothing is handed over, the popup
    // stays open and the gift is not shown.
    const auto taken = MailManager::instance->TryTakeMessageReward(_news->Id, _news->CacheType);
    if (!taken)
        return;
    if (taken->HasItems())
        UILootBoxReward::Unpack(*taken);
    Close();
    UIManager::instance->DeEnqueueWindow<UIWindowMail>();
}

}  // namespace game
