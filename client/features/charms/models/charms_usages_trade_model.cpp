/*
 * Keeps the offers that turn fragments into uses, and buys from them. Refresh fills the list that
 * both the price lookup and the purchase search by fragment id, so while it is empty each price is
 * 0 and buying throws.
 */
#include "client/features/charms/models/charms_usages_trade_model.h"

#include <algorithm>
#include <map>

#include "api/shared/records.h"
#include "api/trade/records.h"
#include "base/exception.h"
#include "client/features/charms/models/charms_trade_actions_service.h"

namespace qs::charms {

Task<> CharmsUsagesTradeModel::Refresh() {
  const auto actions = co_await _service.GetTradeActions();
  if (!actions) co_return;
  // Cleared only once the answer is here, so lookups during the request still find the old offers.
  _trades.clear();
  for (const auto& each : *actions) {
    if (each->Costs.empty()) continue;
    const auto& cost = *each->Costs.front();
    _trades.push_back({.TradeId = each->Id, .Cost = cost.Amount, .FragmentId = cost.Subtype});
  }
}

int CharmsUsagesTradeModel::GetCostForCharmFragmentTrade(const std::string& fragmentId) const {
  const auto* trade = Find(fragmentId);
  return trade ? trade->Cost : 0;
}

Task<std::vector<CharmUsageTradeResult>> CharmsUsagesTradeModel::TradeFragmentsForUses(
    std::vector<std::string> fragmentIds) {
  std::vector<int> trades;
  // An id given twice is bought twice but needs only one entry here.
  std::map<std::string, int> costs;  // the offers may change before the response
  for (const auto& each : fragmentIds) {
    const auto* trade = Find(each);
    if (!trade) throw ArgumentException("no trade data for charm source: " + each);
    trades.push_back(trade->TradeId);
    costs[each] = trade->Cost;
  }

  std::vector<CharmUsageTradeResult> results;
  for (const auto& each : co_await _service.Trade(std::move(trades))) {
    const auto* reward = dynamic_cast<api::shared::ICharmUsageObjectiveReward*>(each->Item.get());
    if (!reward || !reward->Value) continue;
    const auto& uses = *reward->Value;
    // The response names the fragments in its source. A missing source, or one that was not asked
    // for, gives a cost of 0.
    results.push_back({.CharmId = uses.Id,
                       .AdditionalUses = uses.Amount,
                       .TradeCost = uses.Source && uses.Source->Data ? costs[uses.Source->Data->Type] : 0});
  }
  co_return results;
}

// The pointer goes into the list, so it must not be kept across a co_await: Refresh or Reset may
// replace the offers meanwhile.
const CharmsUsagesTradeModel::UsageTradeData* CharmsUsagesTradeModel::Find(const std::string& fragmentId) const {
  const auto found = std::ranges::find(_trades, fragmentId, &UsageTradeData::FragmentId);
  return found == _trades.end() ? nullptr : &*found;
}

}  // namespace qs::charms
