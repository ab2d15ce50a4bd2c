#include "game/community/friends/UIWindowFriends.h"

#include "engine/core/Random.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/community/UICountedTab.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/lists/UIScrollList.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {

struct FriendItemData : IScrollListItemData {
    int Level = 0;
    std::string Name, Portrait;
};

/// An invitation to connect an account.
struct SocialItemData : IScrollListItemData {};

class UIFriendItem : public ScrollListItem {
    void Initialize() override {
        ScrollListItem::Initialize();
        _deleteButton->OnClick.Add(this, [this] { Window().TryDeleteFriendItem(*this); });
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
        _needHelpMarker->SetActive(Random::Shared().Range(0, 2) == 1 || tab == NeedHelp);
        const bool hasAsked = tab == FriendRequests && Random::Shared().Range(0, 2) == 1;
        _applyRequestButton->Show(hasAsked);
        _sendRequestButton->Show(tab == FindFriends || (tab == FriendRequests && !hasAsked));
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
    Ref<Text> _code;

    BOOST_DESCRIBE_CLASS(UIWindowAddFriend, (UIPopupBase), (), (), (_code))
};

COMPONENT(UIFriendItem);
COMPONENT(UIWindowAddFriend);
COMPONENT(UIWindowFriends);

namespace {

constexpr int Avatars = 24;
constexpr float SecondsToNewFaces = 2000;
constexpr const char* FriendCode = "1337";

std::vector<Own<IScrollListItemData>> MakeUpEntries(UIWindowFriends::Tabs tab) {
    using enum UIWindowFriends::Tabs;
    std::vector<std::string> names;
    for (const cfg::WorkerName& name : DB::instance->GameData.GetWorkerNames())
        names.push_back(name.Name);

    std::vector<Own<IScrollListItemData>> entries;
    if (tab == Friends)
        entries.emplace_back(Make<SocialItemData>());
    const size_t count = tab == FriendRequests ? 17 : tab == HelpedRecently ? 10 : tab == Friends ? 2 : 0;
    while (entries.size() < count) {
        Own<FriendItemData> person = Make<FriendItemData>();
        person->Level = int(entries.size()) + 1;
        person->Name = LocalizationEngine::GetTerm(names.at(Random::Shared().Range(0, int(names.size()))));
        person->Portrait = fmt::format("{:02}", Random::Shared().Range(1, Avatars + 1));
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

void UIWindowFriends::UpdateRequestsCounter() {
    for (UICountedTab* tab : _tabs) {
        if (_currentTab == Tabs::FriendRequests && Tabs(tab->Tab) == _currentTab)
            tab->SetCounter(int(_entries.size()));
    }
}

}  // namespace game
