#pragma once

#include <string_view>

#include "game/network/publisher/PelkoService.h"

namespace game {

/// Stands in for a publisher. The player's answers are preferences, and the visits are lines of "visits.log" in the
/// data folder, for as long as the player shares them. Nothing leaves the device.
class LocalPelkoService final : public PelkoService {
public:
    /// The preference that is 1 once the player has accepted the agreement.
    static constexpr const char* ConsentKey = "consent";

    void ShowPrivacyAgreement(const std::string& applicationId, Node& parent, ConsentDelegate& delegate) override;
    void Initialize(const std::string& applicationId, const std::string& secret) override;

    std::string GenerateUserId() override;
    bool HasCurrentUser() const override;
    void SetUserId(const std::string& id) override;

    void TrackRegistration() override { Track("registration"); }
    void TrackLogin() override { Track("login"); }
    void TrackPurchase(const std::string& productId) override { Track("purchase " + productId); }
    void NotifyStart() override { Track("start"); }
    void NotifyStop() override { Track("stop"); }

    bool shouldShowCCPAButton() const override { return true; }
    CCPAPreference getCurrentCCPAUserPrefrences() const override;
    void setUserChangedCCPAPrefrences(CCPAPreference preference) override;

private:
    void Track(std::string_view event) const;

    std::string _applicationId;
};

}  // namespace game
