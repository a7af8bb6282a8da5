/*
 * Builds a static HandlerSlot from a name and a handler maker on the first call, so that later
 * calls add nothing.
 */
#include "client/features/rewards/testing/ads_handler_slot.h"

#include "client/features/rewards/impl/uncollected_ads_rewards_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::rewards {

void FillAdsHandlerSlot() {
  [[maybe_unused]] static const popups::HandlerSlot kSlot("UncollectedAdsRewardsHandler",
                                                          popups::MakeHandler<UncollectedAdsRewardsHandler>);
}

}  // namespace qs::rewards
