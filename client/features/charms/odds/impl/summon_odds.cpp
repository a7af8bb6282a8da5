/*
 * Prepares the data behind the drop rates of shard summons. GetCheapestSummons reduces the trade
 * offers to one summon for each shard type and notes its packs, whose rates are filled in later.
 * SortByCharm takes loaded rates, finds the charm of each fragment and puts them in the order for
 * display.
 */
#include "client/features/charms/odds/impl/summon_odds.h"

#include <algorithm>
#include <string>
#include <tuple>

#include "api/shared/records.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/trade/trade_action_data.h"

namespace qs::charms {
namespace {

// Rewards that are no pack, or a pack without a value, are skipped. Each id is kept once, at its
// first place: packs 6, 7, 6, 8 give 6, 7, 8.
std::vector<int> GetRewardPackIds(const TradeActionData& offer) {
  std::vector<int> ids;
  for (const auto& each : offer.Rewards) {
    const auto* pack = dynamic_cast<const api::shared::IRewardPackReward*>(each.get());
    if (!pack || !pack->Value || std::ranges::count(ids, pack->Value->RewardPackId)) continue;
    ids.push_back(pack->Value->RewardPackId);
  }
  return ids;
}

// An unknown value comes first.
auto PositionIn(const std::vector<std::string>& values, const std::string& value) {
  const auto found = std::ranges::find(values, value);
  return found == values.end() ? -1 : found - values.begin();
}

}  // namespace

std::vector<ShardSummonDropRatesData> GetCheapestSummons(const std::vector<TradeActionData>& offers) {
  // Points into offers, which outlives this function's work, so no offer is copied.
  std::vector<const TradeActionData*> cheapest;
  for (const auto& each : offers) {
    // An offer replaces the one found only if it costs less, so among equal costs the first stays.
    // The replacement keeps its place in the list.
    const auto found = std::ranges::find(cheapest, each.ShardType, [](const auto* offer) { return offer->ShardType; });
    if (found == cheapest.end()) {
      cheapest.push_back(&each);
    } else if (each.Cost < (*found)->Cost) {
      *found = &each;
    }
  }
  std::vector<ShardSummonDropRatesData> summons;
  for (const auto* each : cheapest) {
    summons.push_back(
        {.ShardType = each->ShardType, .Cost = each->Cost, .RewardPackIds = GetRewardPackIds(*each), .DropRates = {}});
  }
  return summons;
}

std::vector<CharmDataWithDropRates> SortByCharm(
    const std::vector<std::shared_ptr<const rewards::RewardDropRate>>& dropRates, const CharmsModel& charms) {
  std::vector<CharmDataWithDropRates> sorted;
  for (const auto& each : dropRates) {
    const auto* fragment = dynamic_cast<const rewards::ShardsSummonDropRate*>(each.get());
    auto charm = fragment ? charms.GetCharmForFragment(fragment->CurrencyType) : nullptr;
    if (charm) sorted.push_back({std::move(charm), each});
  }
  // Tuples compare from left to right, so the chance only decides within one rarity and category.
  // It is negated because the sort ascends and the likeliest has to come first.
  std::ranges::stable_sort(sorted, {}, [&](const CharmDataWithDropRates& each) {
    return std::tuple(PositionIn(charms.Rarities(), each.CharmData->Rarity()),
                      PositionIn(charms.Categories(), each.CharmData->Type()), -each.DropRate->Chance());
  });
  return sorted;
}

}  // namespace qs::charms
