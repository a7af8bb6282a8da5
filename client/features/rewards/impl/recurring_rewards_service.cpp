/*
 * Asks the backend for an update of the recurring rewards and hands each list in the answer to the
 * data router under its own record type. The caller gets the whole response as well, after the
 * lists have been published.
 */
#include "client/features/rewards/impl/recurring_rewards_service.h"

#include <optional>
#include <utility>

#include "api/recurrent_rewards/client.h"
#include "api/recurrent_rewards/records.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"

namespace qs::rewards {
namespace {

// A list that is missing from the response is not published, so the features keep their current data.
template <class T>
void PublishIfPresent(network::IDataRouterService& dataRouter, const std::optional<network::RecordList<T>>& records) {
  // Presence counts, not size: a list that came back empty is still published.
  if (records) dataRouter.Publish<network::RecordList<T>>(*records);
}

}  // namespace

Task<std::shared_ptr<api::recurrent_rewards::IRecurringRewardsUpdateResponse>> RecurringRewardsService::Update(
    CancellationToken cancellation) {
  // Publishing starts only after this wait, so a request that throws publishes nothing.
  auto response = co_await _api.RecurringRewardsUpdatesPost("drip_package", true, std::move(cancellation));
  PublishIfPresent<api::shared::IDripPackage>(_dataRouter, response->DripPackages);
  PublishIfPresent<api::shared::ISubscription>(_dataRouter, response->Subscriptions);
  PublishIfPresent<api::shared::IUncollectedReward>(_dataRouter, response->UncollectedRewards);
  co_return response;
}

}  // namespace qs::rewards
