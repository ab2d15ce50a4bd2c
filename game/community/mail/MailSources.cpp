// Where letters come from: the player's progress, and the server's presets and incomes.

#include <algorithm>

#include <spdlog/spdlog.h>

#include "game/community/MailManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/configuration/documents/Lessons.h"
#include "game/configuration/documents/Mail.h"
#include "game/core/EventAggregator.h"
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

/// A preset's "data", but for its texts.
struct PresetContent {
    std::string Requirement, NotificationLocale, Icon, LocalPicture, Link;
    int DelaySeconds = 0;
    CountsByItem Items;
};
BOOST_DESCRIBE_STRUCT(PresetContent, (),
                      (Requirement, NotificationLocale, Icon, LocalPicture, Link, DelaySeconds, Items))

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

bool AreItems(const CountsByItem& counts) {
    return std::ranges::all_of(
        counts, [](const auto& pile) { return pile.second > 0 && DB::instance->GameData.HasItem(pile.first); });
}

bool AreBuildings(const CountsByItem& counts) {
    return std::ranges::all_of(
        counts, [](const auto& pile) { return pile.second > 0 && DB::instance->GameData.HasSceneObject(pile.first); });
}

bool TrySaveNow() {
    GameController::Instance->SaveGame(false);
    return SaveEngine::TryFlush();
}

const LuaRegistrator mailFunctions([](Script& script) {
    script.Register("mail_w",
                    [] { MailManager::instance->AddLocalRewardWorker(NewWorkers::CreatePregenWorkerConfig(1, 1, 1)); });
    script.Register("mail_m", [](double delay) {
        MailManager::instance->AddLocalMessage({}, {.Ru = "a", .En = "a", .De = "a"}, {}, {}, {}, "", "",
                                               int64_t(delay * 1000));
    });
});

}  // namespace

// The start

void MailManager::PostInitialize() {
    for (const cfg::UserProgressMessage& message : DB::instance->GameData.GetUserProgressMessages())
        (message.UserActivityRequirement ? _activityMails : _progressMails).push_back(&message);
}

void MailManager::HandleGameLoaded() {
    _isGameLoaded = true;
    if (!StartsByItself || GameController::Instance->IsDetached)
        return;
    if (TutorialManager::instance->SequenceIsCompleted(Lessons::Mail))
        return Load();
    EventAggregator::instance->OnTutorialSequenceCompleted.Add(this, [this](const std::string& name) {
        if (name == Lessons::Mail)
            Load();
    });
    TryStartTutorial();
}

void MailManager::TryStartTutorial() {
    TutorialManager& tutorials = *TutorialManager::instance;
    const auto& first = DB::instance->GameData.TutorialMail().Message;
    if (!tutorials.IsTutorialCompleted() || tutorials.SequenceIsActive(Lessons::Mail) || !first ||
        !LuaExtension::IsTrue(first->Requirement))
        return;

    if (!TrySendProgress(*first)) {
        tutorials.CompleteSequence(Lessons::Mail);
        UIManager::instance->OnHudButtonsChanged.Raise();
    } else if (HasNewMail && GetRewardsCount() > 0) {
        LookAtPostOffice();
        tutorials.AddToQueue(Lessons::Mail, true);
    }
}

void MailManager::Load() {
    if (std::exchange(_isLoaded, true))
        return;
    LoadMailPresets();
    LoadIncomes();
    CheckPlayerProgress();
    LoadDelayed();

    EventAggregator& hub = *EventAggregator::instance;
    const auto sendOn = [this](auto&... events) { (events.Add(this, [this] { TrySendProgress(); }), ...); };
    sendOn(hub.OnLevelUp, hub.OnQuestFinalized, hub.OnExpansionUnlocked, hub.OnInventoryItemsChanged);
}

// The player's progress

void MailManager::CheckPlayerProgress() {
    TrySendProgress();

    using enum cfg::UserActivityGoalType;
    const bool wasAway = _activity->InactiveDaysCounter > 0;
    if (!wasAway)
        _state->InactivityReceived.clear();
    const int days = wasAway ? _activity->InactiveDaysCounter : _activity->ActiveDaysCounter;
    std::vector<std::string>& sent = wasAway ? _state->InactivityReceived : _state->ActivityReceived;
    for (const cfg::UserProgressMessage* message : _activityMails) {
        const cfg::UserActivityGoal& goal = *message->UserActivityRequirement;
        if (goal.Type == (wasAway ? GameAbsence : GameAttendance) && days >= goal.Value &&
            !std::ranges::count(sent, message->Id) && LuaExtension::IsTrue(message->Requirement)) {
            sent.push_back(message->Id);
            SendProgress(*message);
        }
    }
}

void MailManager::TrySendProgress() {
    for (const cfg::UserProgressMessage* message : _progressMails) {
        if (!std::ranges::count(_state->ProgressReceived, message->Id) && LuaExtension::IsTrue(message->Requirement))
            TrySendProgress(*message);
    }
    for (const Ref<BaseMailMessage>& preset : std::exchange(_conditionalPresets, {})) {
        if (preset && LuaExtension::IsTrue(preset->Requirement)) {
            SchedulePreset(*preset);
            HoldBack(*preset);
        } else if (preset) {
            _conditionalPresets.push_back(preset);
        }
    }
}

bool MailManager::TrySendProgress(const cfg::UserProgressMessage& message) {
    if (std::ranges::count(_state->ProgressReceived, message.Id))
        return false;
    _state->ProgressReceived.push_back(message.Id);
    SendProgress(message);
    return true;
}

void MailManager::SendProgress(const cfg::UserProgressMessage& message) {
    const Items items = message.Reward ? ItemsOf(message.Reward->Items) : Items();
    const int64_t delay =
        std::chrono::duration_cast<std::chrono::milliseconds>(message.Delay.value_or(cfg::Duration())).count();

    if (message.MailType == cfg::UserProgressMailType::Message) {
        AddLocalMessage(items, TextOf(message.PreviewText), TextOf(message.HeaderTitle), TextOf(message.BodyTitle),
                        TextOf(message.BodyDescription), message.Link, message.RewardIcon, delay,
                        message.NotificationLocale);
    } else if (message.MailType == cfg::UserProgressMailType::Reward && message.Reward) {
        if (!items.empty()) {
            AddLocalRewardMessage(items, message.RewardIcon, TextOf(message.RewardTitle),
                                  TextOf(message.RewardDescription), delay, message.NotificationLocale);
        }
        for (const cfg::SceneObjectPile& pile : message.Reward->SceneObjects) {
            for (int copy = 0; copy < pile.Count; ++copy)
                AddLocalRewardSceneObject(pile.Item.Id, delay);
        }
    }
}

// Presets

void MailManager::LoadMailPresets() {
    NetworkEngine::GetPresets(this, [this](const std::vector<PresetInfo>& presets) { ReadPresets(presets); }, {});
}

void MailManager::ReadPresets(const std::vector<PresetInfo>& presets) {
    _presetRewards.clear();
    _presetMessages.clear();
    std::erase_if(_delayed, std::logical_not());
    for (const PresetInfo& preset : presets) {
        try {
            ReadPreset(preset);
        } catch (const Wire::Malformed& error) {
            spdlog::warn("The preset {} is left out of the mail: {}", preset.id, error.what());
        }
    }
    CheckNewMailOnLoad();
}

void MailManager::ReadPreset(const PresetInfo& preset) {
    const auto attribute = [&](const char* name) {
        const auto found = preset.attributes.find(name);
        return found != preset.attributes.end() ? found->second : std::string();
    };
    const std::string id = std::to_string(preset.id);
    const auto isAmong = [&](const std::vector<std::string>& ids) { return std::ranges::count(ids, id) > 0; };
    const PresetState& past = _state->Preset;
    const bool isNews = attribute("type") == NetworkEngine::PresetTypes::MailLetter;
    if (!isNews && (attribute("type") != NetworkEngine::PresetTypes::MailReward || isAmong(past.ReceivedRewards)))
        return;

    const Wire::Json data = Wire::Parse(attribute("data"));
    const auto content = Wire::Read<PresetContent>(data);
    if (!data.is_object() || !AreItems(content.Items) || (!isNews && content.Items.empty()))
        throw Wire::Malformed("it brings nothing, or something unknown");

    const int64_t start = TimeUtils::CurrentUnixTime() - preset.sinceStartedMillis;
    BaseMailMessage* entry = nullptr;
    if (isNews) {
        MailMessage& news = *_presetMessages.emplace_back(MakeNews(content, data));
        news.ServerPicture = attribute("image");
        news.EndDate = start + preset.durationMillis;
        news.HasRead = isAmong(past.Read);
        news.RewardReceived = isAmong(past.ReceivedRewards);
        entry = &news;
    } else {
        entry = _presetRewards.emplace_back(MakeGift(content, data)).Get();
    }
    entry->Id = id;
    entry->CacheType = MailCacheTypes::Preset;
    entry->Date = start;
    entry->Seen = isAmong(past.Seen);
    entry->Requirement = content.Requirement;
    entry->DelaySeconds = content.DelaySeconds;
    entry->NotificationLocale = content.NotificationLocale;

    if (isAmong(past.Received))
        return;
    if (!LuaExtension::IsTrue(entry->Requirement)) {
        entry->Received = false;
        _conditionalPresets.emplace_back(entry);
        return;
    }
    SchedulePreset(*entry);
    if (TimeUtils::CurrentUnixTime() < entry->Date)
        HoldBack(*entry);
    else
        RecordDelivery(*entry);
}

/// Its delay runs from the first time that its requirement held, through any restart.
void MailManager::SchedulePreset(BaseMailMessage& entry) {
    const int64_t since = _state->Preset.LoadedDates.try_emplace(entry.Id, TimeUtils::CurrentUnixTime()).first->second;
    entry.Date = since + int64_t(entry.DelaySeconds) * 1000;
}

// Incomes

void MailManager::LoadIncomes(Callback<> onLoaded) {
    NetworkEngine::GetIncomes(
        this, [this, onLoaded](const std::vector<IncomeInfo>& incomes) { ReceiveIncomes(incomes, onLoaded); }, {});
}

/// The server offers an income until it is acknowledged, and the farm remembers those that it has. So each arrives
/// once, whichever answer is lost, if only the farm is on the disk before the server hears of it.
void MailManager::ReceiveIncomes(const std::vector<IncomeInfo>& incomes, const Callback<>& onLoaded) {
    std::vector<std::string> kept;
    int newOnes = 0;
    for (IncomeInfo income : incomes) {
        if (!std::ranges::count(_state->ReceivedIncomes, income.id)) {
            income.CreationDate = TimeUtils::CurrentUnixTime() - income.sinceCreatedMillis;
            if (!TryAddIncome(income)) {
                spdlog::warn("The income '{}' waits for a version of the game that knows what it brings", income.id);
                continue;
            }
            _state->ReceivedIncomes.push_back(income.id);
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
    CheckNewMailOnLoad();
}

bool MailManager::TryAddIncome(const IncomeInfo& income) {
    const Items items(income.items.begin(), income.items.end());
    const auto addGift = [&](Items gift, RewardMessageTexts texts) {
        Own<MailReward> reward = Make<MailReward>();
        reward->Id = income.id;
        reward->Date = income.CreationDate;
        reward->Items = std::move(gift);
        reward->Texts = std::move(texts);
        AddLocalRewardMessage(std::move(reward));
    };

    if (income.Type == IncomeTypeMail && AreItems(income.items)) {
        Own<MailMessage> message = Make<MailMessage>();
        message->Id = income.id;
        message->Date = income.CreationDate;
        message->Items = items;
        message->Texts = TextsOf<NewsMessageTexts>(income);
        AddLocalMessage(std::move(message));
        return true;
    }
    if (items.empty())
        return false;
    if (income.Type == IncomeTypeItems && AreItems(income.items)) {
        addGift(items, TextsOf<RewardMessageTexts>(income));
        return true;
    }
    if (income.Type == IncomeTypeBuilding && AreBuildings(income.items)) {
        for (const auto& [so, count] : items) {
            for (int copy = 0; copy < count; ++copy) {
                Own<StoredSceneObject> building = Make<StoredSceneObject>();
                building->Date = income.CreationDate;
                building->SoId = so;
                building->Text = TextsOf<RewardMessageTexts>(income);
                AddLocalRewardSceneObject(std::move(building));
            }
        }
        return true;
    }
    const cfg::LeaderboardRewards* prize = DB::instance->GameData.FindLeaderboardRewards(items.begin()->first);
    if (income.Type != IncomeTypeLeaderboard || !prize)
        return false;
    const cfg::LeaderboardSettings& settings = DB::instance->GameData.LeaderboardSettings();
    addGift(ItemsOf(prize->Reward), {TextOf(settings.RewardMailTitle), TextOf(settings.RewardMailContent)});
    return true;
}

}  // namespace game
