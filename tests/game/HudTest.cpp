#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "game/core/texts/GroupDigits.h"
#include "game/hud/UINotify.h"
#include "tests/support/Interface.h"
#include "tests/support/InterfaceFarm.h"

namespace tests {
namespace {

using namespace game;

/// The badge's background, and the number or the name of the sign on it.
std::string Describe(const UINotify& badge) {
    std::string seen;
    for (const Node* background : badge.GetNode()->Children()) {
        if (!background->IsActive())
            continue;
        seen += background->Name();
        for (const Node* part : background->Children()) {
            if (part->IsActive())
                seen += " " + (part->Get<Text>() ? part->Get<Text>()->GetText() : part->Name());
        }
    }
    return seen;
}

TEST(Hud, ABadgeShowsItsNumberOrASign) {
    using enum NotifyType;
    struct Case {
        NotifyType Type;
        int Amount;
        std::string_view Seen;
    };
    InterfaceFarm farm;
    UINotify& badge = *Instantiate<UINotify>("UI/Hud/Notify", BuildOnCanvas(""));
    for (const Case& c : {Case{HUDRequests, 9, "WhiteNotify 9"},
                          {HUDRequests, 10, "WhiteNotify !"},
                          {HUDSaleRequests, -1, "WhiteNotify CheckIcon"},
                          {JournalAvailable, 10, "WhiteNotify 10"},
                          {FairTickets, 150, "WhiteNotify 99"},
                          {ShopNew, 3, "RedNotify 3"},
                          {ShopNew, 10, "RedNotify !"},
                          {Red, 3, "RedNotify !"},
                          {RedSmall, 3, "RedSmallNotify"}}) {
        badge.Show(c.Type, c.Amount);
        EXPECT_EQ(Describe(badge), c.Seen);
    }
}

TEST(Hud, AmountsAreGroupedInThousands) {
    for (const auto& [amount, text] :
         {std::pair(999, "999"), {1000, "1 000"}, {-123456, "-123 456"}, {1234567, "1 234 567"}})
        EXPECT_EQ(GroupDigits(amount), text);
}

}  // namespace
}  // namespace tests
