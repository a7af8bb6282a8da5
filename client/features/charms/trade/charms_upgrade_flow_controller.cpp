/*
 * Runs a summon or a plain upgrade, then spends the surplus fragments of fully levelled charms on
 * uses. Both entry points hand their upgrade to TradeForUsages, which waits for it, trades, and
 * adds the outcome to the same summary. A failed trade for uses does not undo or hide the upgrade
 * before it. Summons are remembered by offer so that a repeated request can join a running one.
 */
#include "client/features/charms/trade/charms_upgrade_flow_controller.h"

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "base/exception.h"
#include "base/log/log.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/models/charms_usages_trade_model.h"
#include "client/features/charms/trade/shards_trade_model.h"

namespace qs::charms {
namespace {

Task<CharmsUpgradeResult> UpgradeWithoutSummon(CharmsModel& charms) {
  co_return CharmsUpgradeResult::Of({}, co_await charms.UpgradeCharms());
}

// One for each purchase that the charms' fragments can pay.
std::vector<std::string> GetFragmentsForUpgrade(const SummaryFragmentList& summary,
                                                const CharmsUsagesTradeModel& usages) {
  std::vector<std::string> fragments;
  for (const auto& each : summary) {
    const auto& charm = *each->CharmData;
    const int cost = usages.GetCostForCharmFragmentTrade(charm.FragmentId());
    // The cost must be positive, as it is the divisor below.
    if (!charm.IsMaxLevel() || cost <= 0 || charm.FragmentsAmount() < cost) continue;
    // The id is repeated once per purchase: 25 fragments at a cost of 10 give two entries, and 5
    // fragments stay.
    fragments.insert(fragments.end(), charm.FragmentsAmount() / cost, charm.FragmentId());
  }
  return fragments;
}

}  // namespace

Task<CharmsUpgradeResult> CharmsUpgradeFlowController::Trade(int tradeActionId) {
  const auto running = _running.find(tradeActionId);
  if (running != _running.end() && !running->second.IsDone()) return running->second;
  // A finished task is replaced, so a later call starts a new summon.
  return _running.insert_or_assign(tradeActionId, TradeForUsages(_shards.Trade(tradeActionId))).first->second;
}

Task<CharmsUpgradeResult> CharmsUpgradeFlowController::Upgrade() {
  auto result = co_await TradeForUsages(UpgradeWithoutSummon(_charms));
  // Filters after the trade, because new uses are written to these entries too.
  std::erase_if(result.SummaryFragmentsData, [](const auto& each) { return !each->HasNews(); });
  co_return result;
}

Task<CharmsUpgradeResult> CharmsUpgradeFlowController::TradeForUsages(Task<CharmsUpgradeResult> upgrade) {
  auto result = co_await upgrade;
  auto fragments = GetFragmentsForUpgrade(result.SummaryFragmentsData, _usages);
  if (fragments.empty()) co_return result;

  // Copied before the request, so that the update below gets the list as it was before the wait.
  const CharmList before = _charms.Charms();
  std::vector<CharmUsageTradeResult> trades;
  try {
    trades = co_await _usages.TradeFragmentsForUses(std::move(fragments));
  } catch (const OperationCancelledException&) {
    // Cancellation must reach the caller, unlike the failures swallowed below.
    throw;
  } catch (...) {
    Log::Warn(this, "Charms: no uses for the surplus fragments - {0}", MessageOf(std::current_exception()));
    co_return result;
  }
  for (const auto& trade : trades) {
    const auto charm = std::ranges::find(result.SummaryFragmentsData, trade.CharmId,
                                         [](const auto& each) { return each->CharmData->Id(); });
    // Such a trade is missing from the summary but is still passed to the update below.
    if (charm == result.SummaryFragmentsData.end()) continue;
    (*charm)->NewUsesAmount += trade.AdditionalUses;
    (*charm)->FragmentsTradedAmount += trade.TradeCost;
  }
  _charms.UpdateCharmsUsageAmount(trades, before);
  co_return result;
}

}  // namespace qs::charms
