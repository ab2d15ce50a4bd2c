#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

/// Hears the player's answer to the privacy agreement: exactly one of the two, in a later frame.
class ConsentDelegate {
public:
    virtual void onUserHasAcceptedGDPR(bool withAdvertising) = 0;
    virtual void onGDPRError() = 0;

protected:
    ~ConsentDelegate() = default;
};

enum class CCPAPreference { Sharing, NotSharing };

/// What the publisher does for all of its games: it asks for consent, knows the player by an id of its own, and counts
/// the visits.
class PelkoService {
public:
    /// The service that this build has.
    static PelkoService& Current();
    virtual ~PelkoService() = default;

    /// Shows the agreement below `parent`, unless the player has accepted it before. The question ends with `parent`.
    virtual void ShowPrivacyAgreement(const std::string& applicationId, Node& parent, ConsentDelegate& delegate) = 0;
    /// May be called only after the player's consent.
    virtual void Initialize(const std::string& applicationId, const std::string& secret) = 0;

    virtual std::string GenerateUserId() = 0;
    virtual bool HasCurrentUser() const = 0;
    virtual void SetUserId(const std::string& id) = 0;

    virtual void TrackRegistration() = 0;
    virtual void TrackLogin() = 0;
    virtual void TrackPurchase(const std::string& productId) = 0;
    /// Called as the game comes back, and as it goes out of sight.
    virtual void NotifyStart() = 0;
    virtual void NotifyStop() = 0;

    /// Whether the player is to be offered the choice of sharing their data.
    virtual bool shouldShowCCPAButton() const = 0;
    virtual CCPAPreference getCurrentCCPAUserPrefrences() const = 0;
    virtual void setUserChangedCCPAPrefrences(CCPAPreference preference) = 0;
};

}  // namespace game
