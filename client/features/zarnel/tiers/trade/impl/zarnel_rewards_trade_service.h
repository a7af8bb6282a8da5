#pragma once

#include <cstdint>

#include "base/container.h"
#include "base/task.h"

namespace qs::api::zarnel_rewards {
class IZarnelRewardApi;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::zarnel {

class ZarnelRewardsTradeService final : public Object {
 public:
  // In diamonds; 0 if they cannot buy the next milestone.
  Task<std::int64_t> GetZarnelRewardCost();
  // Publishes the player's new balances.
  Task<> UnlockZarnelMilestone();

 private:
  api::zarnel_rewards::IZarnelRewardApi& _api = Inject<api::zarnel_rewards::IZarnelRewardApi>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
};

}  // namespace qs::zarnel
