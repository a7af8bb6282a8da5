/*
 * Fills two named popup handler slots with the handlers of the strikes popups when a test program
 * asks for it.
 */
#include "client/features/zarnel/testing/strikes_handler_slots.h"

#include "client/features/zarnel/impl/zarnel_strikes_daily_rewards_collection_handler.h"
#include "client/features/zarnel/impl/zarnel_strikes_final_orb_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::zarnel {

void FillStrikesHandlerSlots() {
  // Static, so the rows are built on the first call only and outlive it.
  [[maybe_unused]] static const popups::HandlerSlot kHandlers[] = {
      {"ZarnelStrikesDailyRewardsCollectionHandler", popups::MakeHandler<ZarnelStrikesDailyRewardsCollectionHandler>},
      {"ZarnelStrikesFinalOrbHandler", popups::MakeHandler<ZarnelStrikesFinalOrbHandler>},
  };
}

}  // namespace qs::zarnel
