/*
 * Fills the handler slots for manual bonuses and for connecting a social account, so that a test
 * program can run those handlers.
 */
#include "client/features/bonuses/testing/claim_handler_slots.h"

#include "client/features/bonuses/impl/bonus_handlers.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::bonuses {

void FillClaimHandlerSlots() {
  using namespace api::bonuses;
  using popups::MakeHandler;
  // A local static is built on the first call only, so calling the function again adds nothing.
  [[maybe_unused]] static const popups::HandlerSlot kHandlers[] = {
      {"ManualBonusHandler<IManualVipDiscretionaryBonus>",
       MakeHandler<ManualBonusHandler<IManualVipDiscretionaryBonus>>},
      {"ManualBonusHandler<IManualOtherBonus>", MakeHandler<ManualBonusHandler<IManualOtherBonus>>},
      {"ManualBonusHandler<IManualVipWeeklyBonus>", MakeHandler<ManualBonusHandler<IManualVipWeeklyBonus>>},
      {"SocialAccountConnectBonusHandler", MakeHandler<SocialAccountConnectBonusHandler>},
  };
}

}  // namespace qs::bonuses
