/*
 * Picks the offers of one shard type, the first for each display amount, and marks at most one of
 * them.
 */
#include "client/features/charms/reveal/impl/summon_offers.h"

#include <algorithm>

#include "client/features/charms/trade/shards_trade_model.h"

namespace qs::charms {

std::vector<DisplayTradeActionData> GetSummonOffers(const std::vector<TradeActionData>& offers, CharmsShardType type,
                                                    const ShardsTradeModel& shards) {
  std::vector<DisplayTradeActionData> shown;
  for (const auto& each : offers) {
    const bool isShown = std::ranges::any_of(
        shown, [&](const auto& other) { return other.TradeActionData.DisplayAmount == each.DisplayAmount; });
    if (each.ShardType == type && !isShown) shown.push_back({.TradeActionData = each});
  }

  // This points into the vector, which must not grow from here on.
  DisplayTradeActionData* best = nullptr;
  for (auto& each : shown) {
    // The comparison is strict, so the first of two equal costs stays the best.
    const bool isDearer = !best || each.TradeActionData.Cost > best->TradeActionData.Cost;
    if (isDearer && shards.CanPerformTradeAction(each.TradeActionData.Id)) best = &each;
  }
  if (best) best->CanBePerformed = true;
  return shown;
}

}  // namespace qs::charms
