/*
 * Keeps the player's consent, sharing choice and publisher id as preferences, and writes visits to
 * a local log. Consent comes first; `Initialize` then stores the application id that goes into
 * each line of the log. All the tracking methods end in `Track`, which looks up the sharing choice
 * anew for each event, so a change counts from the next event on.
 */
#include "game/network/publisher/LocalPelkoService.h"

#include <fstream>

#include "engine/core/Digest.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/scene/ComponentClass.h"
#include "engine/time/Clock.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/Views.h"
#include "game/interface/popups/Questions.h"

namespace game {
namespace {

constexpr const char* PublisherUserKey = "publisherUser";
constexpr const char* SharingKey = "sharingPreference";

}  // namespace

PelkoService& PelkoService::Current() {
    static LocalPelkoService service;
    return service;
}

void LocalPelkoService::ShowPrivacyAgreement(const std::string& /*applicationId*/, Node& parent,
                                             ConsentDelegate& delegate) {
    if (Preferences::GetInt(ConsentKey) == 1) {
        // Even a known answer is delayed, since the delegate is promised to hear it in a later
        // frame.
        DelayedCall(&parent, 0, [&delegate] { delegate.onUserHasAcceptedGDPR(true); });
        return;
    }
    // The delegate is captured by reference and must live until the answer. A refusal is not
    // stored, so the next call asks again.
    const auto answer = [&delegate](bool isAccepted) {
        if (!isAccepted)
            return delegate.onGDPRError();
        Preferences::SetInt(ConsentKey, 1);
        delegate.onUserHasAcceptedGDPR(true);
    };
    const Ref question = Views::Create<UiPopupConfirm>("Popups/UIPopupConsent", &parent);
    question->SetVisibility(true);
    question->SetContent("Consent_text", "Consent_title", "Consent_accept", "Consent_decline", {&parent, answer});
}

void LocalPelkoService::Initialize(const std::string& applicationId, const std::string& /*secret*/) {
    _applicationId = applicationId;
}

// Only makes the id: `HasCurrentUser` doesn't change until the id is passed to `SetUserId`.
std::string LocalPelkoService::GenerateUserId() {
    constexpr size_t Length = 16;
    return Digest::SecretText(Length);
}

bool LocalPelkoService::HasCurrentUser() const {
    return Preferences::Has(PublisherUserKey);
}

void LocalPelkoService::SetUserId(const std::string& id) {
    Preferences::SetText(PublisherUserKey, id);
}

CCPAPreference LocalPelkoService::getCurrentCCPAUserPrefrences() const {
    // Zero is `Sharing`, the first value of the enum, and any other number counts as not sharing.
    // The setter stores the enum's number, so reordering the values would turn saved choices
    // around.
    return Preferences::GetInt(SharingKey) == 0 ? CCPAPreference::Sharing : CCPAPreference::NotSharing;
}

void LocalPelkoService::setUserChangedCCPAPrefrences(CCPAPreference preference) {
    Preferences::SetInt(SharingKey, static_cast<int>(preference));
}

void LocalPelkoService::Track(std::string_view event) const {
    if (getCurrentCCPAUserPrefrences() != CCPAPreference::Sharing)
        return;
    // A visit that cannot be written down is none of the player's worries.
    std::ofstream(Device::DataFolder() / "visits.log", std::ios::app) << fmt::format(
        "{} {} {} {}\n", TimeUtils::CurrentUnixTime(), _applicationId, Preferences::GetText(PublisherUserKey), event);
}

}  // namespace game
