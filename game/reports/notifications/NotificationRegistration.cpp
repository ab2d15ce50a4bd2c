/*
 * Turns what is about to happen on the farm into a list with at most one notification for a
 * moment, then sends it. RegisterNotifications drives a full run: an event's estimate gets a fire
 * date from the marks, Register settles rivalry for the same date, and CreateNotifications draws
 * the texts and passes them to NotificationManager. Delayed mail skips the list and goes there
 * directly. The steps share the list and _timeMarks, so the marks must be set before planning, and
 * they are cleared after sending.
 */
#include "game/reports/notifications/NotificationRegistration.h"

#include <algorithm>

#include <spdlog/spdlog.h>

#include "engine/core/Parse.h"
#include "engine/core/Strings.h"
#include "game/community/MailManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Mail.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/time/DateUtils.h"
#include "game/player/state/MailStates.h"
#include "game/settings/notifications/NotificationFile.h"
#include "game/settings/notifications/NotificationManager.h"

namespace game {
namespace {

using CommonType = cfg::NotificationLocaleCommonType;

// Below zero, so that a reminder takes its moment from a waiting rival of priority 0 or higher.
constexpr int RetentionPriority = -1;
constexpr int64_t MillisPerSecond = 1000, MillisPerDay = 86'400'000;
constexpr const char* NoText = "!!!LOCALE NOT FOUND!!!";

std::vector<DateUtils::TimeMark> TimesOfDay(std::vector<std::string> texts,
                                            const std::vector<cfg::ParameterString>& configured) {
    // Given texts replace the configured ones altogether; the two are not merged.
    if (texts.empty())
        std::ranges::transform(configured, std::back_inserter(texts), &cfg::ParameterString::Value);
    return DateUtils::GetTimeSpans(texts);
}

/// The first delay by which the event has happened; none beyond the last.
std::optional<int64_t> DynamicFireDate(float timeLeft) {
    // Marks are minutes and are tried in their configured order, so they have to ascend for the
    // first match to be the soonest. With marks 30 and 60 and 2000 s left, 1800 s is too early and
    // 3600 s gives 3,600,000 ms.
    for (const cfg::ParameterString& mark : DB::NotificationSettings().DynamicNotificationTimeMarks) {
        if (const float seconds = ParseAs<float>(mark.Value) * 60; seconds >= timeLeft)
            return static_cast<int64_t>(seconds) * MillisPerSecond;
    }
    return std::nullopt;
}

/// The first time of day by which the event has happened, and the player has been left in peace for a while.
std::optional<int64_t> StaticFireDate(float timeLeft, const std::vector<DateUtils::TimeMark>& marks) {
    if (marks.empty())
        return std::nullopt;
    // An event due within the dead zone is put off to its end: with 600 s left and a dead zone of
    // 3600 s, the search for a mark starts 3600 s from now.
    const float wait = std::max(timeLeft, DateUtils::SecondsIn(DB::NotificationSettings().DeadZone));
    return DateUtils::GetNearestTimeStamp(marks, TimeUtils::CurrentUnixTimePlusSeconds(wait));
}

std::string MailLocale(const BaseMailMessage& message) {
    const cfg::NotificationSettings& settings = DB::NotificationSettings();
    if (!message.NotificationLocale.empty())
        return message.NotificationLocale;
    if (dynamic_cast<const MailMessage*>(&message))
        return settings.DefaultMailLetterLocale;
    if (dynamic_cast<const MailReward*>(&message))
        return settings.DefaultMailItemLocale;
    if (dynamic_cast<const StoredSceneObject*>(&message))
        return settings.DefaultMailBlueprintLocale;
    return settings.DefaultMailLocale;
}

/// The name as it stands within a sentence.
std::string BuildingNameOf(const NotificationTarget& target) {
    // Only a slot target leads to a building name. The others give an empty string, which
    // GetRandomLocale passes on to GetTerm all the same.
    const auto* slot = std::get_if<SlotNotificationTarget>(&target);
    if (!slot)
        return {};
    const std::string name =
        LocalizationEngine::GetTerm(DB::instance->GameData.GetSceneObject(slot->BuildingName).Name);
    // German nouns keep their capitals, and the Russian texts quote the name.
    return LocalizationEngine::CurrentLanguage() == LocalizationLanguage::en ? ToLower(name) : name;
}

}  // namespace

void NotificationRegistration::Initialize(PlayerState& /*state*/) {
    _random.Seed(TimeUtils::CurrentUnixTimeSeconds());
    // The callback passes no times of day, so TimesOfDay falls back to the configured ones. It
    // holds `this` and must not be called once this object is gone.
    NotificationManager::instance->Plan = {this,
                                           [this](bool enableDynamic) { RegisterNotifications({}, enableDynamic); }};
}

void NotificationRegistration::RegisterNotifications(std::vector<std::string> timeMarks, bool enableDynamic) {
    // Drops what CreateNotification has planned but nobody has sent.
    _notificationsForRegister.clear();
    _timeMarks = std::move(timeMarks);
    // One instance serves both passes, so dynamic and static notifications are reckoned from the
    // same production snapshot.
    const NotificationEstimators estimators;
    if (enableDynamic) {
        for (const BaseMailMessage* message : MailManager::instance->GetDelayMessages())
            RegisterMail(*message);
        RegisterAll(CommonType::Dynamic, estimators);
    }
    // Reminders go in before the static ones: Register doesn't displace a reminder, so it keeps a
    // shared moment whatever the other's priority.
    RegisterRetention();
    RegisterAll(CommonType::Static, estimators);
    CreateNotifications();
}

// Also sends what earlier calls of CreateNotification have left in the plan.
void NotificationRegistration::RegisterNotification(cfg::NotificationEvent eventType, float minutes) {
    CreateNotification(eventType, minutes);
    CreateNotifications();
}

// Reads from NotificationFile, since the plan itself is empty after sending.
void NotificationRegistration::PrintRegisteredNotifications() {
    for (const LocalNotification& planned : NotificationFile::Pending())
        spdlog::info("{}: {}", TimeUtils::GetDateLogString(planned.DeliveryTime), planned.Body);
}

// Takes the first kind with this event. The minutes become the seconds of an Estimate and still
// pass through the marks, so 10 minutes is the least delay, not the exact one. For `None` they are
// ignored, and an event without a sample target plans nothing.
void NotificationRegistration::CreateNotification(cfg::NotificationEvent eventType, float minutes) {
    const auto& kinds = DB::NotificationSettings().Notifications;
    const auto kind = std::ranges::find(kinds, eventType, [](const auto& kind) { return kind.Type->Event; });
    if (eventType == cfg::NotificationEvent::None)
        RegisterRetention();
    else if (kind == kinds.end())
        spdlog::warn("not found notification with type {} in GameData", NameOf(eventType));
    else if (const std::optional<NotificationTarget> target = NotificationEstimators::SampleTarget(eventType))
        RegisterKind(*kind, {minutes * 60, *target});
}

void NotificationRegistration::RegisterMail(const BaseMailMessage& message) {
    // Adding 999 before the division rounds up to whole seconds, so that the notification doesn't
    // come before the mail: 1500 ms give 2 s, 1000 ms give 1 s.
    const int64_t delay = (message.Date - TimeUtils::CurrentUnixTime() + MillisPerSecond - 1) / MillisPerSecond;
    NotificationManager::SendNotificationWithDelay(
        delay, LocalizationEngine::GetTerm(MailLocale(message)),
        {SpecialTarget::Mail, cfg::NotificationEvent::NewMail, message.Date});
}

void NotificationRegistration::RegisterAll(CommonType type, const NotificationEstimators& estimators) {
    for (const cfg::NotificationLocale& kind : DB::NotificationSettings().Notifications) {
        if (kind.CommonType != type)
            continue;
        if (const std::optional<Estimate> estimate = estimators.When(kind.Type->Event))
            RegisterKind(kind, *estimate);
    }
}

// Drops the event if no mark fits or the kind has no texts. The plan keeps a pointer to
// `kind.Message`, so the settings must stay in place until CreateNotifications has drawn from it.
void NotificationRegistration::RegisterKind(const cfg::NotificationLocale& kind, const Estimate& estimate) {
    const std::optional<int64_t> fireDate =
        kind.CommonType == CommonType::Dynamic
            ? DynamicFireDate(estimate.TimeLeft)
            : StaticFireDate(estimate.TimeLeft,
                             TimesOfDay(_timeMarks, DB::NotificationSettings().StaticNotificationTimeMarks));
    if (fireDate && !kind.Message.empty())
        Register({kind.CommonType, kind.Type->Event, *fireDate, estimate.Target, kind.Priority, &kind.Message});
}

void NotificationRegistration::RegisterRetention() {
    const cfg::NotificationSettings& settings = DB::NotificationSettings();
    const std::vector<DateUtils::TimeMark> marks = TimesOfDay(_timeMarks, settings.RetentionNotificationTimeMarks);
    if (marks.empty())
        return;
    // The reminders count from this one moment, not from now. If it is 18:30 today, the reminder
    // with Day 2 is looked up from 18:30 two days on.
    const int64_t base = DateUtils::GetNearestTimeStamp(marks, TimeUtils::CurrentUnixTime());
    for (const cfg::DayNotification& reminder : settings.RetentionNotifications) {
        Register({CommonType::Retention, cfg::NotificationEvent::MultipleDays,
                  DateUtils::GetNearestTimeStampRetention(marks, base + reminder.Day * MillisPerDay),
                  MultipleDaysTarget{reminder.Day}, RetentionPriority, &reminder.Locales});
    }
}

// The lower Priority number wins a contested moment, and on a tie the earlier one stays: 1
// displaces 2, but a second 2 is dropped. Of two reminders at one moment the first stays.
void NotificationRegistration::Register(NotificationObject notification) {
    // Delays and moments share this field but don't meet in practice: an hour's delay is 3,600,000
    // ms, while a present-day Unix time in milliseconds is over a trillion.
    const auto rival =
        std::ranges::find(_notificationsForRegister, notification.FireDate, &NotificationObject::FireDate);
    if (rival == _notificationsForRegister.end())
        _notificationsForRegister.push_back(std::move(notification));
    else if (rival->Type != CommonType::Retention && notification.Priority < rival->Priority)
        *rival = std::move(notification);
}

void NotificationRegistration::CreateNotifications() {
    for (const NotificationObject& planned : std::exchange(_notificationsForRegister, {})) {
        // Drawn only now, so that a notification which lost its moment in Register uses up no
        // text.
        const std::string text = GetRandomLocale(planned);
        const NotificationPayload payload{planned.Target, planned.EventType, planned.FireDate};
        // DynamicFireDate has already cut the delay to whole seconds, so the division loses
        // nothing.
        if (planned.Type == CommonType::Dynamic)
            NotificationManager::SendNotificationWithDelay(planned.FireDate / MillisPerSecond, text, payload);
        else
            NotificationManager::SendNotificationAtTimeMark(planned.FireDate, text, payload);
    }
    // Otherwise a later CreateNotification would still plan by this run's times of day.
    _timeMarks.clear();
}

std::string NotificationRegistration::GetRandomLocale(const NotificationObject& notification) {
    std::vector<std::string> keys;
    std::ranges::transform(*notification.Messages, std::back_inserter(keys), &cfg::StringElement::Id);
    if (keys.empty())
        return NoText;
    const auto isUsed = [this](const std::string& key) { return _usedLocales.contains(key); };
    // Used keys are left out only while an unused one remains. With a, b and c, of which a is
    // used, b or c is drawn; once all three are used, any of them may come.
    if (!std::ranges::all_of(keys, isUsed))
        std::erase_if(keys, isUsed);
    // The index has to stay below the size, so this relies on Range leaving out its upper bound.
    const std::string& key = keys[_random.Range(0, static_cast<int>(keys.size()))];
    _usedLocales.insert(key);
    const std::string text = LocalizationEngine::GetTerm(key, BuildingNameOf(notification.Target));
    return text.empty() ? NoText : text;
}

}  // namespace game
