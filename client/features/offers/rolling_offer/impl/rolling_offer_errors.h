/*
 * Lists the catalogue keys of the rolling offer's errors. An entry is only a constant: calling it,
 * as OpenRollingOfferCommand does, makes the error that is reported.
 */
#pragma once

#include "client/core/errors/error.h"

namespace qs::offers {

struct RollingOfferErrors {
  static constexpr errors::CataloguedError NotEnoughOffers{"ERROR_ROLLING_OFFER_NOT_ENOUGH_OFFERS"};
  static constexpr errors::CataloguedError MissionsNotAvailable{"ERROR_ROLLING_OFFER_MISSIONS_NOT_AVAILABLE"};
  // FindFault returns this for a paid card only, since a free card has no product to miss.
  static constexpr errors::CataloguedError MissingStoreProduct{"ERROR_ROLLING_OFFER_MISSING_STORE_PRODUCT"};
  static constexpr errors::CataloguedError MissingRewards{"ERROR_ROLLING_OFFER_MISSING_REWARDS"};
  static constexpr errors::CataloguedError CollectRewardFailed{"ERROR_ROLLING_OFFER_COLLECT_FAILED_ERROR"};
  static constexpr errors::CataloguedError GetUncollectedRewardsFailed{
      "ERROR_ROLLING_OFFER_GET_UNCOLLECTED_REWARDS_FAILED_ERROR"};
  static constexpr errors::CataloguedError MaximumRewardLimitCrossed{
      "ERROR_ROLLING_OFFER_SUPPORTED_MAXIMUM_REWARD_LIMIT_CROSSED"};
};

}  // namespace qs::offers
