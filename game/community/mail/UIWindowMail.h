#pragma once

#include "game/interface/overlays/UIWindowBase.h"

namespace game {

class UIButton;
class UICountedTab;
class UIMailRewardItem;
class UIMailView;
struct MailNewsItem;
struct MailRewardItem;
struct RewardObject;

/// The mailbox: a tab for what can be taken, and one for news. `MailManager::OpenMail` opens it.
class UIWindowMail : public UIWindowBase {
public:
    enum class Tabs { None, Reward, News };

    bool HavePages() const override { return true; }

    /// With `onActivation` the news open instead if there is nothing to take.
    void OpenTab(Tabs tab, bool onActivation = false);
    /// The topmost gift, for the lesson. Null without any.
    UIMailRewardItem* GetFirstRewardItem() const;

    // What the rows call

    void HandleTakeClick(const MailRewardItem& reward);
    void HandleRewardSeen(const MailRewardItem& reward);
    void HandleNewsItemClick(MailNewsItem& news);
    void HandleNewsSeen(MailNewsItem& news);

private:
    void Initialize() override;
    void Opened() override;
    void FrameUpdate(float deltaTime) override;
    UIMailView& Page() const;
    void Fill(bool keepsPlace = false);
    void ShowTaken(const RewardObject& reward);
    void Build(const std::string& id);
    void Hire(const std::string& id);
    void UpdateTabCounters();

    std::vector<Ref<UICountedTab>> _tabs;
    Ref<UIMailView> _rewardsView, _newsView;
    Ref<UIButton> _takeAllButton;
    Tabs _currentTab = Tabs::None;
    bool _isStale = false;

    BOOST_DESCRIBE_CLASS(UIWindowMail, (UIWindowBase), (), (), (_tabs, _rewardsView, _newsView, _takeAllButton))
};

}  // namespace game
