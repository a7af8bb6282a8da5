/*
 * Declares the implementation of the recurring rewards interface, which joins the backend client
 * to the data router in a single call.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/rewards/recurring_rewards_service.h"

namespace qs::api::recurrent_rewards {
class IRecurrentRewardsApi;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::rewards {

class RecurringRewardsService final : public Object, public IRecurringRewardsService {
 public:
  // The coroutine uses _dataRouter after its wait, so the service must outlive each update it has
  // started.
  Task<std::shared_ptr<api::recurrent_rewards::IRecurringRewardsUpdateResponse>> Update(
      CancellationToken cancellation) override;

 private:
  api::recurrent_rewards::IRecurrentRewardsApi& _api = Inject<api::recurrent_rewards::IRecurrentRewardsApi>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

}  // namespace qs::rewards
