#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/rewards/reward_types.h"

namespace qs::payments {
class StoreProduct;
}

namespace qs::offers {

enum class RollingOfferCardState { Claimed, UnLocked, Locked };

// One offer of the chain. The home screen's presenter and view share it, so both see its state change.
struct RollingOfferCardData {
  std::string Id;  // of the mission's objective
  bool IsPaid = false;
  RollingOfferCardState State = RollingOfferCardState::Locked;
  std::shared_ptr<payments::StoreProduct> StoreProduct;  // null if the card is free or the store lacks the product
  std::vector<std::shared_ptr<rewards::IReward>> Rewards;
  bool PaymentsDisabled = false;  // when the record was made
};

using RollingOfferCards = std::vector<std::shared_ptr<RollingOfferCardData>>;

}  // namespace qs::offers
