#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kBonuses({
    // These handlers are built, but they open the two claim popups: see features/bonuses/testing/claim_handler_slots.h.
    .Handlers = {"ManualBonusHandler<IManualVipDiscretionaryBonus>", "ManualBonusHandler<IManualOtherBonus>",
                 "ManualBonusHandler<IManualVipWeeklyBonus>", "SocialAccountConnectBonusHandler"},
    .Views = {"ClaimManualBonusPopupView", "ClaimSocialBonusPopupView"},
});

}  // namespace
}  // namespace qs::app
