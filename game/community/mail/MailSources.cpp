#include "game/community/mail/MailSources.h"

#include <algorithm>

#include <spdlog/spdlog.h>

#include "game/community/MailManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/configuration/documents/Lessons.h"
#include "game/configuration/documents/Mail.h"
#include "game/core/EventAggregator.h"
#include "game/core/Unasked.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/interface/UIManager.h"
#include "game/network/NetworkEngine.h"
#include "game/network/Wire.h"
#include "game/people/workers/NewWorkers.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"
#include "game/scripting/LuaExtension.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

/// For what the server has failed to send: a prize would stay out of the mailbox until the next start.
constexpr float SecondsToNextTry = 60;

/// A preset's "data", but for its texts.
struct PresetContent {
    std::string Requirement, NotificationLocale, Icon, LocalPicture, Link;
    int DelaySeconds = 0;
    CountsByItem Items;
};
BOOST_DESCRIBE_STRUCT(PresetContent, (),
                      (Requirement, NotificationLocale, Icon, LocalPicture, Link, DelaySeconds, Items))

bool AreItems(const CountsByItem& counts) {
    return std::ranges::all_of(
        counts, [](const auto& pile) { return pile.second > 0 && DB::instance->GameData.HasItem(pile.first); });
}

bool AreBuildings(const CountsByItem& counts) {
    return std::ranges::all_of(
        counts, [](const auto& pile) { return pile.second > 0 && DB::instance->GameData.HasSceneObject(pile.first); });
}

Own<MailMessage> MakeNews(const PresetContent& content, const Wire::Json& data) {
    Own<MailMessage> news = Make<MailMessage>();
    news->Texts = Wire::Read<NewsMessageTexts>(Wire::Member(data, "Texts"));
    news->Items = MailManager::Items(content.Items.begin(), content.Items.end());
    news->LocalPicture = content.LocalPicture;
    news->Link = content.Link;
    return news;
}

Own<MailReward> MakeGift(const PresetContent& content, const Wire::Json& data) {
    Own<MailReward> gift = Make<MailReward>();
    gift->Texts = Wire::Read<RewardMessageTexts>(Wire::Member(data, "Texts"));
    gift->Items = MailManager::Items(content.Items.begin(), content.Items.end());
    gift->Icon = content.Icon;
    return gift;
}

/// Throws Wire::Malformed for one that brings nothing, or something unknown.
void AddPreset(const PresetInfo& preset) {
    const auto attribute = [&](const char* name) {
        const auto found = preset.attributes.find(name);
        return found != preset.attributes.end() ? found->second : std::string();
    };
    const bool isNews = attribute("type") == NetworkEngine::PresetTypes::MailLetter;
    if (!isNews && attribute("type") != NetworkEngine::PresetTypes::MailReward)
        return;
    const Wire::Json data = Wire::Parse(attribute("data"));
    const auto content = Wire::Read<PresetContent>(data);
    if (!data.is_object() || !AreItems(content.Items) || (!isNews && content.Items.empty()))
        throw Wire::Malformed("it brings nothing, or something unknown");

    const int64_t start = TimeUtils::CurrentUnixTime() - preset.sinceStartedMillis;
    const auto add = [&](auto entry) {
        entry->Id = std::to_string(preset.id);
        entry->Date = start;
        entry->Requirement = content.Requirement;
        entry->DelaySeconds = content.DelaySeconds;
        entry->NotificationLocale = content.NotificationLocale;
        MailManager::instance->AddPreset(std::move(entry));
    };
    if (!isNews)
        return add(MakeGift(content, data));
    Own<MailMessage> news = MakeNews(content, data);
    news->ServerPicture = attribute("image");
    news->EndDate = start + preset.durationMillis;
    add(std::move(news));
}

Localization TextOf(std::string_view key) {
    return key.empty() ? Localization() : LocalizationEngine::GetLocalization(key);
}

/// A gift is worth having also without its words.
template <class Texts>
Texts TextsOf(const IncomeInfo& income) {
    try {
        return income.msg.empty() ? Texts() : Wire::Read<Texts>(Wire::Parse(income.msg));
    } catch (const Wire::Malformed& error) {
        spdlog::warn("The texts of the income '{}' cannot be read: {}", income.id, error.what());
        return {};
    }
}

/// False for an income of a kind, or with things, that this version of the game doesn't know.
bool TryAddIncome(const IncomeInfo& income) {
    MailManager& mailbox = *MailManager::instance;
    const MailManager::Items items(income.items.begin(), income.items.end());
    if (income.Type == MailSources::IncomeTypeMail && AreItems(income.items)) {
        mailbox.AddLocalMessage(
            {.Id = income.id, .Date = income.CreationDate, .Items = items, .Texts = TextsOf<NewsMessageTexts>(income)});
        return true;
    }
    if (items.empty())
        return false;
    if (income.Type == MailSources::IncomeTypeItems && AreItems(income.items)) {
        mailbox.AddLocalRewardMessage({.Id = income.id,
                                       .Date = income.CreationDate,
                                       .Items = items,
                                       .Texts = TextsOf<RewardMessageTexts>(income)});
        return true;
    }
    if (income.Type == MailSources::IncomeTypeBuilding && AreBuildings(income.items)) {
        for (const auto& [so, count] : items) {
            for (int copy = 0; copy < count; ++copy) {
                Own<StoredSceneObject> building = Make<StoredSceneObject>();
                building->Date = income.CreationDate;
                building->SoId = so;
                building->Text = TextsOf<RewardMessageTexts>(income);
                mailbox.AddLocalRewardSceneObject(std::move(building));
            }
        }
        return true;
    }
    const cfg::LeaderboardRewards* prize = DB::instance->GameData.FindLeaderboardRewards(items.begin()->first);
    if (income.Type != MailSources::IncomeTypeLeaderboard || !prize)
        return false;
    const cfg::LeaderboardSettings& settings = DB::instance->GameData.LeaderboardSettings();
    mailbox.AddLocalRewardMessage({.Id = income.id,
                                   .Date = income.CreationDate,
                                   .Items = MailManager::ItemsOf(prize->Reward),
                                   .Texts = {TextOf(settings.RewardMailTitle), TextOf(settings.RewardMailContent)}});
    return true;
}

bool TrySaveNow() {
    GameController::Instance->SaveGame(false);
    return SaveEngine::TryFlush();
}

const LuaRegistrator mailFunctions([](Script& script) {
    script.Register("mail_w",
                    [] { MailManager::instance->AddLocalRewardWorker(NewWorkers::CreatePregenWorkerConfig(1, 1, 1)); });
    script.Register("mail_m", [](double delay) {
        const Localization preview{.Ru = "a", .En = "a", .De = "a"};
        MailManager::instance->AddLocalMessage({.Texts = {.PreviewText = preview}}, int64_t(delay * 1000));
    });
});

}  // namespace

MailSources::MailSources(MailState& state, const ActivityState& activity) : _state(state), _activity(activity) {
    for (const cfg::UserProgressMessage& message : DB::instance->GameData.GetUserProgressMessages())
        (message.UserActivityRequirement ? _activityMails : _progressMails).push_back(&message);
    EventAggregator::instance->OnPlayerControlReceived.Add(this, &MailSources::HandleGameLoaded);
}

void MailSources::HandleGameLoaded() {
    if (!Unasked::Letters || GameController::Instance->IsDetached)
        return;
    if (TutorialManager::instance->SequenceIsCompleted(Lessons::Mail))
        return Load();
    EventAggregator::instance->OnTutorialSequenceCompleted.Add(this, [this](const std::string& name) {
        if (name == Lessons::Mail)
            Load();
    });
    TryStartTutorial();
}

void MailSources::TryStartTutorial() {
    TutorialManager& tutorials = *TutorialManager::instance;
    MailManager& mailbox = *MailManager::instance;
    const auto& first = DB::instance->GameData.TutorialMail().Message;
    if (!tutorials.IsTutorialCompleted() || tutorials.SequenceIsActive(Lessons::Mail) || !first ||
        !LuaExtension::IsTrue(first->Requirement))
        return;

    if (!TrySendProgress(*first)) {
        tutorials.CompleteSequence(Lessons::Mail);
        UIManager::instance->OnHudButtonsChanged.Raise();
    } else if (mailbox.HasNewMail && mailbox.GetRewardsCount() > 0) {
        mailbox.LookAtPostOffice();
        tutorials.AddToQueue(Lessons::Mail, true);
    }
}

void MailSources::Load() {
    if (std::exchange(_isLoaded, true))
        return;
    LoadMailPresets();
    LoadIncomes();
    CheckPlayerProgress();
    MailManager::instance->LoadDelayed();

    NetworkEngine::FarmSettled().Add(this, [this] { LoadIncomes(); });
    EventAggregator& hub = *EventAggregator::instance;
    const auto sendOn = [this](auto&... events) { (events.Add(this, [this] { TrySendProgress(); }), ...); };
    sendOn(hub.OnLevelUp, hub.OnQuestFinalized, hub.OnExpansionUnlocked, hub.OnInventoryItemsChanged);
    // A new day may begin while the game runs, or was only put aside.
    hub.OnSecondTick.Add(this, [this, checked = _activity.LastActiveDate]() mutable {
        if (std::exchange(checked, _activity.LastActiveDate) != _activity.LastActiveDate)
            CheckPlayerProgress();
    });
}

// The player's progress

void MailSources::CheckPlayerProgress() {
    TrySendProgress();

    using enum cfg::UserActivityGoalType;
    const bool wasAway = _activity.InactiveDaysCounter > 0;
    if (!wasAway)
        _state.InactivityReceived.clear();
    const int days = wasAway ? _activity.InactiveDaysCounter : _activity.ActiveDaysCounter;
    std::vector<std::string>& sent = wasAway ? _state.InactivityReceived : _state.ActivityReceived;
    for (const cfg::UserProgressMessage* message : _activityMails) {
        const cfg::UserActivityGoal& goal = *message->UserActivityRequirement;
        if (goal.Type == (wasAway ? GameAbsence : GameAttendance) && days >= goal.Value &&
            !std::ranges::count(sent, message->Id) && LuaExtension::IsTrue(message->Requirement)) {
            sent.push_back(message->Id);
            SendProgress(*message);
        }
    }
}

void MailSources::TrySendProgress() {
    for (const cfg::UserProgressMessage* message : _progressMails) {
        if (!std::ranges::count(_state.ProgressReceived, message->Id) && LuaExtension::IsTrue(message->Requirement))
            TrySendProgress(*message);
    }
    MailManager::instance->CheckRequirements();
}

bool MailSources::TrySendProgress(const cfg::UserProgressMessage& message) {
    if (std::ranges::count(_state.ProgressReceived, message.Id))
        return false;
    _state.ProgressReceived.push_back(message.Id);
    SendProgress(message);
    return true;
}

void MailSources::SendProgress(const cfg::UserProgressMessage& message) {
    MailManager& mailbox = *MailManager::instance;
    const MailManager::Items items =
        message.Reward ? MailManager::ItemsOf(message.Reward->Items) : MailManager::Items();
    const int64_t delay =
        std::chrono::duration_cast<std::chrono::milliseconds>(message.Delay.value_or(cfg::Duration())).count();

    if (message.MailType == cfg::UserProgressMailType::Message) {
        mailbox.AddLocalMessage({.Items = items,
                                 .Texts = {TextOf(message.PreviewText), TextOf(message.HeaderTitle),
                                           TextOf(message.BodyTitle), TextOf(message.BodyDescription)},
                                 .Link = message.Link,
                                 .Picture = message.RewardIcon,
                                 .NotificationLocale = message.NotificationLocale,
                                 .Requirement = message.Requirement},
                                delay);
    } else if (message.MailType == cfg::UserProgressMailType::Reward && message.Reward) {
        if (!items.empty()) {
            mailbox.AddLocalRewardMessage({.Items = items,
                                           .Texts = {TextOf(message.RewardTitle), TextOf(message.RewardDescription)},
                                           .Icon = message.RewardIcon,
                                           .NotificationLocale = message.NotificationLocale},
                                          delay);
        }
        for (const cfg::SceneObjectPile& pile : message.Reward->SceneObjects) {
            for (int copy = 0; copy < pile.Count; ++copy)
                mailbox.AddLocalRewardSceneObject(pile.Item.Id, delay);
        }
    }
}

// The server's letters

void MailSources::LoadMailPresets() {
    const auto receive = [](const std::vector<PresetInfo>& presets) {
        MailManager::instance->ForgetPresets();
        for (const PresetInfo& preset : presets) {
            try {
                AddPreset(preset);
            } catch (const Wire::Malformed& error) {
                spdlog::warn("The preset {} is left out of the mail: {}", preset.id, error.what());
            }
        }
        MailManager::instance->CheckNewMailOnLoad();
    };
    NetworkEngine::GetPresets(this, receive,
                              [this] { DelayedCall(this, SecondsToNextTry, [this] { LoadMailPresets(); }); });
}

void MailSources::LoadIncomes(Callback<> onLoaded) {
    NetworkEngine::GetIncomes(
        this, [this, onLoaded](const std::vector<IncomeInfo>& incomes) { ReceiveIncomes(incomes, onLoaded); },
        [=, this] { DelayedCall(this, SecondsToNextTry, [=, this] { LoadIncomes(onLoaded); }); });
}

/// The server offers an income until it is acknowledged, and the farm remembers those that it has. So each arrives
/// once, whichever answer is lost, if only the farm is on the disk before the server hears of it.
void MailSources::ReceiveIncomes(const std::vector<IncomeInfo>& incomes, const Callback<>& onLoaded) {
    if (!NetworkEngine::IsFarmSettled())
        return;
    std::vector<std::string> kept;
    int newOnes = 0;
    for (IncomeInfo income : incomes) {
        if (!std::ranges::count(_state.ReceivedIncomes, income.id)) {
            income.CreationDate = TimeUtils::CurrentUnixTime() - income.sinceCreatedMillis;
            if (!TryAddIncome(income)) {
                spdlog::warn("The income '{}' waits for a version of the game that knows what it brings", income.id);
                continue;
            }
            _state.ReceivedIncomes.push_back(income.id);
            ++newOnes;
        }
        kept.push_back(income.id);
    }
    if (!kept.empty() && TrySaveNow()) {
        for (const std::string& id : kept)
            NetworkEngine::SendIncomeReceived(this, {id}, {}, {});
    }
    for (; newOnes > 0; --newOnes)
        onLoaded();
    MailManager::instance->CheckNewMailOnLoad();
}

}  // namespace game
