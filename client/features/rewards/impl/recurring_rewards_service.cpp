#include "client/features/rewards/recurring_rewards_service.h"

#include "api/recurrent_rewards/client.h"
#include "api/recurrent_rewards/records.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"

namespace qs::rewards {

using api::recurrent_rewards::IRecurrentRewardsApi;
using api::recurrent_rewards::IRecurringRewardsUpdateResponse;
using network::RecordList;

namespace {

class RecurringRewardsService final : public Object, public IRecurringRewardsService {
 public:
  Task<std::shared_ptr<IRecurringRewardsUpdateResponse>> Update(CancellationToken cancellation) override {
    auto response = co_await _api.RecurringRewardsUpdatesPost("drip_package", true, std::move(cancellation));
    Publish<api::shared::IDripPackage>(response->DripPackages);
    Publish<api::shared::ISubscription>(response->Subscriptions);
    Publish<api::shared::IUncollectedReward>(response->UncollectedRewards);
    co_return response;
  }

 private:
  // A list that is missing from the response is not published, so the features keep their current data.
  template <class T>
  void Publish(const std::optional<RecordList<T>>& records) {
    if (records) _dataRouter.Publish<RecordList<T>>(*records);
  }

  IRecurrentRewardsApi& _api = Inject<IRecurrentRewardsApi>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

const CompositionStep kRecurringRewardsServiceSteps[] = {
    {"RecurrentRewardsApi", BindSingle<IRecurrentRewardsApi, api::recurrent_rewards::RecurrentRewardsApi>},
    {"RecurringRewardsService", BindSingle<IRecurringRewardsService, RecurringRewardsService>},
};

}  // namespace
}  // namespace qs::rewards
