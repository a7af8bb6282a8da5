/*
 * Feeds the view with the cheapest summon of each shard type and the odds of its packs. Initialize
 * collects the summons, GetRewardPackIds names the packs to load, and Configure joins the loaded
 * rates to the summons and hands them to the view.
 */
#include "client/features/charms/odds/ui/shards_summon_drop_rates_presenter.h"

#include <algorithm>

#include "client/features/charms/assets/charms_icons_download_manager.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/trade/shards_trade_model.h"

namespace qs::charms {

void ShardsSummonDropRatesPresenter::Initialize() {
  // GetRewardPackIds reads _summons, so they have to be there before the base class starts.
  _summons = GetCheapestSummons(_shards.TradeActions());
  RewardPackDropRatesPresenter::Initialize();
}

std::vector<int> ShardsSummonDropRatesPresenter::GetRewardPackIds() const {
  std::vector<int> ids;
  for (const auto& summon : _summons) {
    for (const int each : summon.RewardPackIds) {
      // Two summons can share a pack, which is then named once.
      if (!std::ranges::count(ids, each)) ids.push_back(each);
    }
  }
  return ids;
}

void ShardsSummonDropRatesPresenter::Configure() {
  const auto& loaded = RewardPackRewardDropRatesList();
  for (auto& summon : _summons) {
    for (const int id : summon.RewardPackIds) {
      const auto found = std::ranges::find(loaded, id, [](const auto& each) { return each->Id; });
      // A pack without loaded rates is passed over, and its summon is still shown.
      if (found != loaded.end()) summon.DropRates.push_back(*found);
    }
  }
  std::ranges::stable_sort(_summons, {}, &ShardSummonDropRatesData::ShardType);
  View().SetupView(_summons, {_charms, _icons});
}

}  // namespace qs::charms
