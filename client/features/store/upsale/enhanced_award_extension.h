#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "api/shared/forward.h"
#include "base/decimal.h"

namespace qs::payments {
class UpsaleOffer;
}

namespace qs::store {

// Awards of an upsale: each is a base award that one of several enhancements changes. The amounts are only shown, so
// one that does not fit is limited, and no popup stays empty because of it.
struct EnhancedAwardExtension {
  static std::int64_t GetTotalAward(const std::shared_ptr<api::shared::IAward>& award,
                                    api::payments::IEnhancement& enhancement);
  // What the first of an upsale's awards of this type has brought.
  static std::int64_t GetTotalAward(const std::vector<std::shared_ptr<api::payments::IUpsaleAwardsInfo>>& awards,
                                    api::shared::AwardType type);
  // Without reward packs.
  static std::int64_t GetFinalAmount(api::payments::IUpsaleAwardsInfo& info);

  // Empty or 0 if the award is not a reward pack.
  static std::string GetRewardPackAssetId(const std::shared_ptr<api::shared::IAward>& award);
  static int GetRewardPackId(const std::shared_ptr<api::shared::IAward>& award);
  static std::int64_t GetRewardPackAmount(const std::shared_ptr<api::shared::IAward>& award);
};

struct UpsaleOfferExtension {
  // Returns 1 if the offer does not multiply this type. The offer may be null.
  static Decimal GetMultiplier(const payments::UpsaleOffer* offer, api::shared::AwardType type);
  // The amount that the player sees, without its decimals.
  static std::int64_t Multiply(std::int64_t amount, const Decimal& multiplier);
};

}  // namespace qs::store
