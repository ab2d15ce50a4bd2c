#include "game/community/friends/UIWindowFriends.h"

#include "engine/core/Random.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/community/UICountedTab.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/lists/UIScrollList.h"
#include "game/interface/tooltips/TextTooltips.h"
#include "game/people/workers/NewWorkers.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

void ShowMadeUp(UISimpleTextPopup& tooltip, UIButton& button) {
    tooltip.Show(&button, LocalizationEngine::GetTerm("Friends_made_up"));
}

}  // namespace

struct FriendItemData : IScrollListItemData {
    int Level = 0;
    std::string Name, Portrait;
    bool NeedsHelp = false, HasAsked = false;
};

/// An invitation to connect an account.
struct SocialItemData : IScrollListItemData {};

class UIFriendItem : public ScrollListItem {
    void Initialize() override {
        ScrollListItem::Initialize();
        _deleteButton->OnClick.Add(this, [this] { Window().TryDeleteFriendItem(*this); });
        for (UIButton* button : {_sendRequestButton.Get(), _applyRequestButton.Get()})
            button->OnClick.Add(this, [this, button] { Window().ExplainFriends(*button); });
    }

    void SetContent(IScrollListItemData* data) override {
        ScrollListItem::SetContent(data);
        const auto* person = dynamic_cast<const FriendItemData*>(data);
        _friendView->SetActive(person);
        _socialView->SetActive(!person);
        if (!person)
            return;
        _name->SetText(person->Name);
        _level->SetText(std::to_string(person->Level));
        _portrait->SetPicture("Sprites/user_avatars/avatar_face_" + person->Portrait);

        using enum UIWindowFriends::Tabs;
        const UIWindowFriends::Tabs tab = Window().CurrentTab();
        _needHelpMarker->SetActive(person->NeedsHelp || tab == NeedHelp);
        _applyRequestButton->Show(tab == FriendRequests && person->HasAsked);
        _sendRequestButton->Show(tab == FindFriends || (tab == FriendRequests && !person->HasAsked));
        _deleteButton->Show(tab == Friends || tab == FriendRequests);
    }

    UIWindowFriends& Window() const { return *GetNode()->GetAbove<UIWindowFriends>(); }

    Ref<Node> _friendView, _socialView, _needHelpMarker;
    Ref<Text> _name, _level;
    Ref<Image> _portrait;
    Ref<UIButton> _sendRequestButton, _applyRequestButton, _deleteButton;

    BOOST_DESCRIBE_CLASS(UIFriendItem, (ScrollListItem), (), (),
                         (_friendView, _socialView, _needHelpMarker, _name, _level, _portrait, _sendRequestButton,
                          _applyRequestButton, _deleteButton))
};

class UIWindowAddFriend : public UIPopupBase {
public:
    void SetContent(std::string code) { _code->SetTerm("Friends_code", {std::move(code)}); }

private:
    void Initialize() override {
        UIPopupBase::Initialize();
        for (UIButton* button : _buttons)
            button->OnClick.Add(this, [this, button] { ShowMadeUp(*_tooltip, *button); });
    }

    Ref<Text> _code;
    std::vector<Ref<UIButton>> _buttons;
    Ref<UISimpleTextPopup> _tooltip;

    BOOST_DESCRIBE_CLASS(UIWindowAddFriend, (UIPopupBase), (), (), (_code, _buttons, _tooltip))
};

COMPONENT(UIFriendItem);
COMPONENT(UIWindowAddFriend);
COMPONENT(UIWindowFriends);

namespace {

constexpr int Avatars = 24;
constexpr float SecondsToNewFaces = 2000;
constexpr const char* FriendCode = "1337";

/// Nobody shares a name while there are others.
std::string TakeName(std::vector<std::string>& names, Random& random) {
    const auto name = names.begin() + random.Range(0, int(names.size()));
    const std::string taken = *name;
    if (names.size() > 1)
        names.erase(name);
    return taken;
}

std::vector<Own<IScrollListItemData>> MakeUpEntries(UIWindowFriends::Tabs tab) {
    using enum UIWindowFriends::Tabs;
    // A source of its own, so that the same people live there at each look.
    Random people(static_cast<uint64_t>(tab));
    std::vector<std::string> women = NewWorkers::GetNamesByGender(cfg::GenderType::Female);
    std::vector<std::string> men = NewWorkers::GetNamesByGender(cfg::GenderType::Male);

    std::vector<Own<IScrollListItemData>> entries;
    if (tab == Friends)
        entries.emplace_back(Make<SocialItemData>());
    const size_t count = tab == FriendRequests ? 17 : tab == HelpedRecently ? 10 : tab == Friends ? 2 : 0;
    while (entries.size() < count) {
        Own<FriendItemData> person = Make<FriendItemData>();
        person->Level = int(entries.size()) + 1;
        const int portrait = people.Range(1, Avatars + 1);
        const bool isWoman = portrait % 2 == 1;  // see friends.links
        person->Name = LocalizationEngine::GetTerm(TakeName(isWoman ? women : men, people));
        person->Portrait = fmt::format("{:02}", portrait);
        person->NeedsHelp = people.Chance(0.5f);
        person->HasAsked = people.Chance(0.5f);
        entries.emplace_back(std::move(person));
    }
    return entries;
}

const LuaRegistrator friendFunctions([](Script& script) {
    script.Register("showFriends", [] {
        UIManager::instance->EnqueueWindow<UIWindowFriends>();
        UIManager::instance->HideDevkeys();
    });
});

}  // namespace

void UIWindowFriends::Initialize() {
    UIWindowBase::Initialize();
    for (UICountedTab* tab : _tabs)
        tab->OnTabSwitch.Add(this, [this](int id, UITabButton*) { OpenTab(Tabs(id)); });
    _addFriendButton->OnClick.Add(this, [] {
        if (const Ref popup = UIManager::instance->ActivatePopup<UIWindowAddFriend>())
            popup->SetContent(FriendCode);
    });
}

void UIWindowFriends::Opened() {
    _currentTab = Tabs::None;
    RefreshContent();
}

void UIWindowFriends::OpenTab(Tabs tab) {
    if (std::exchange(_currentTab, tab) == tab)
        return;
    for (UICountedTab* control : _tabs)
        control->ToggleSelected(Tabs(control->Tab) == tab);
    _entries = MakeUpEntries(tab);
    _list->SetContent(_entries);

    _giftsView->SetActive(tab == Tabs::Friends || tab == Tabs::HelpedRecently);
    _noFriendsToHelp->SetActive(tab == Tabs::NeedHelp);
    _noFriendsToAdd->SetActive(tab == Tabs::FindFriends);
    _addFriendButton->Show(tab != Tabs::FindFriends);
    _findFriendsTimer->SetText(TimeUtils::GetTimeCaption(SecondsToNewFaces));
    UpdateRequestsCounter();
}

void UIWindowFriends::TryDeleteFriendItem(ScrollListItem& row) {
    const IScrollListItemData* deleted = row.BaseData();
    _list->HandleItemRemove(&row);
    std::erase_if(_entries, [&](const Own<IScrollListItemData>& entry) { return entry.Get() == deleted; });
    UpdateRequestsCounter();
}

void UIWindowFriends::ExplainFriends(UIButton& button) {
    ShowMadeUp(*_tooltip, button);
}

void UIWindowFriends::UpdateRequestsCounter() {
    for (UICountedTab* tab : _tabs) {
        if (_currentTab == Tabs::FriendRequests && Tabs(tab->Tab) == _currentTab)
            tab->SetCounter(int(_entries.size()));
    }
}

}  // namespace game
