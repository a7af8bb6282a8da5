#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "api/shared/forward.h"

namespace qs::payments {
class UpsaleOffer;
}

namespace qs::store {

// What a purchase has brought, as the popups that complete it show it.
struct TransactionResult {
  std::string ProductId;
  std::string ProductType;        // as the backend names it: "coins", "bundle", "upsale_wheel"
  bool AlreadyCompleted = false;  // the backend had delivered the purchase before it was resumed
  std::vector<std::shared_ptr<api::shared::IAward>> Awards;
  std::vector<std::shared_ptr<api::shared::IAward>> BonusAwards;
  std::vector<std::shared_ptr<api::shared::IReward>> SpecialRewards;
  std::shared_ptr<payments::UpsaleOffer> UpsaleOffer;  // what to offer next; may be null
  // Present for an upsale, even if it brought nothing.
  std::optional<std::vector<std::shared_ptr<api::payments::IUpsaleAwardsInfo>>> UpsaleAwards;
  std::vector<api::payments::BundleItemType> BundleItems;
  bool IsResumedPurchase = false;
  std::optional<std::string> MultiplierId;
  std::optional<std::string> OfferId;
};

}  // namespace qs::store
