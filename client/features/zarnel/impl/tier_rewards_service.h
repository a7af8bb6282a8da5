#pragma once

#include "api/init/forward.h"
#include "client/core/account/game_account_watch.h"
#include "client/core/wiring/model.h"
#include "client/features/zarnel/tier_rewards_service.h"

namespace qs::zarnel {

class TierRewardsService final : public Model, public ITierRewardsService {
 public:
  TierRewardsService();
  // A soft restart can lead to a new account, whose versions start low again.
  void Reset() override { _lastUserUpdateVersion.reset(); }

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void OnPlayerUpdated(const std::shared_ptr<api::shared::IPlayer>& player);
  void UpdateRewardTiers(const std::shared_ptr<api::shared::IZarnelRewardSet>& set);

  std::optional<int> _lastUserUpdateVersion;
  account::GameAccountWatch _account;
};

}  // namespace qs::zarnel
