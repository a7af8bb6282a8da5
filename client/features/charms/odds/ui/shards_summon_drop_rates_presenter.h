#pragma once

#include <vector>

#include "client/features/charms/odds/ui/shards_summon_drop_rates_view.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_presenter.h"

namespace qs::charms {

class ShardsTradeModel;

// Tells what the summons can bring. Of each shard type, the cheapest summon stands for all.
class ShardsSummonDropRatesPresenter final : public rewards::RewardPackDropRatesPresenter<ShardsSummonDropRatesView> {
 public:
  void Initialize() override;

 private:
  std::vector<int> GetRewardPackIds() const override;
  void Configure() override;

  ShardsTradeModel& _shards = Inject<ShardsTradeModel>();
  CharmsModel& _charms = Inject<CharmsModel>();
  CharmsIconsDownloadManager& _icons = Inject<CharmsIconsDownloadManager>();
  std::vector<ShardSummonDropRatesData> _summons;
};

}  // namespace qs::charms
