#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "client/features/rewards/odds/reward_drop_rates.h"

namespace qs::payments {
class UpsaleOffer;
}

namespace qs::store {

// What the popup of the offer after a purchase shows.
struct UpsaleSlotViewConfig {
  std::shared_ptr<payments::UpsaleOffer> UpsaleOffer;
  api::shared::AwardType UpsaleType{};  // of the main award, which is on the middle reel
  bool BundleHasOrbs = false;           // the purchase before it brought orbs
  bool CanPurchaseUpsaleOffer = false;
  rewards::RewardPackDropRatesList RewardDropRates;  // of the orbs that the offer can bring
};

}  // namespace qs::store
