/*
 * Turns the mediation's records of an ad, an error and a placement into short texts, such as "509
 * no fill" for code 509.
 */
#include "client/features/marketing/ads/iron_source.h"

#include "base/format.h"

namespace qs::marketing {

std::string IronSourceAdInfo::ToString() const {
  return Format("{0} from {1}, instance {2} ({3}), auction {4}", AdUnit, AdNetwork, InstanceName, InstanceId,
                AuctionId);
}

std::string IronSourceError::ToString() const { return Format("{0} {1}", Code, Description); }

std::string IronSourcePlacement::ToString() const {
  return Format("{0} with {1} {2}", PlacementName, RewardAmount, RewardName);
}

}  // namespace qs::marketing
