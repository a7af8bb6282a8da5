#pragma once

#include <memory>
#include <vector>

#include "client/features/charms/models/charms_shard_type.h"
#include "client/features/rewards/odds/reward_drop_rates.h"

namespace qs::charms {

class CharmData;
class CharmsModel;
struct TradeActionData;

// A summon, and what its packs can contain.
struct ShardSummonDropRatesData {
  CharmsShardType ShardType = CharmsShardType::Normal;
  int Cost = 0;
  std::vector<int> RewardPackIds;
  rewards::RewardPackDropRatesList DropRates;  // of these packs, once they are loaded
};

struct CharmDataWithDropRates {
  std::shared_ptr<charms::CharmData> CharmData;
  std::shared_ptr<const rewards::RewardDropRate> DropRate;
};

// The cheapest summon of each shard type, in the order of the offers.
std::vector<ShardSummonDropRatesData> GetCheapestSummons(const std::vector<TradeActionData>& offers);

// Finds the charms of the fragments, and puts them in the catalogue's order of rarities and then of categories. Among
// equals, the likeliest comes first. Leaves out what is no fragment of a known charm.
std::vector<CharmDataWithDropRates> SortByCharm(
    const std::vector<std::shared_ptr<const rewards::RewardDropRate>>& dropRates, const CharmsModel& charms);

}  // namespace qs::charms
