/*
 * Keeps the trade actions of the last successful fetch and picks among them by their cost in keys.
 * A price of KeysForAnOrb in the current tower's currency marks the orb trade; a different price
 * in keys reveals the currency that can be converted. The list is fetched again when the tower
 * expires, and the trades themselves go to the service by id without changing the stored list.
 */
#include "client/features/jackpot_tower/impl/jackpot_tower_trade_model.h"

#include "api/reward_tower/records.h"
#include "api/shared/records.h"
#include "api/trade/records.h"
#include "base/scope_guard.h"
#include "client/core/app/constants.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_reward_extensions.h"
#include "client/features/jackpot_tower/jackpot_tower_extensions.h"

namespace qs::jackpot_tower {
namespace {

// Null if the action costs something else than keys.
std::shared_ptr<api::trade::ITradeCost> KeysOf(api::trade::ITradeAction& action) {
  // Only the first cost counts, so an action that lists keys second is not treated as a key trade.
  const auto cost = action.Costs.empty() ? nullptr : action.Costs.front();
  return cost && JackpotTowerExtensions::IsJackpotTowerCurrencyCost(*cost) ? cost : nullptr;
}

// Takes the first key cost whose amount is not that of an orb. With prices of 4 A, 1 B and 10 B,
// the 4 A is passed over and the result is B.
std::string FindConversionCurrency(const std::vector<JackpotTowerTradeModel::TradeAction>& actions) {
  for (const auto& action : actions) {
    for (const auto& cost : action->Costs) {
      if (JackpotTowerExtensions::IsJackpotTowerCurrencyCost(*cost) &&
          cost->Amount != JackpotTowerTradeModel::KeysForAnOrb) {
        return cost->Subtype;
      }
    }
  }
  return "";
}

}  // namespace

JackpotTowerTradeActionsService::JackpotTowerTradeActionsService()
    : TradeActionsService({std::string(app::constants::TradingDisplayTypes::JackpotTowerTrade)}) {}

void JackpotTowerTradeModel::Initialize() {
  _tower.JackpotTowerExpired += {this, &JackpotTowerTradeModel::OnTowerExpired};
}

// The count of running refreshes stays, because their guards still decrement it.
void JackpotTowerTradeModel::Reset() {
  _actions.clear();
  _conversionCurrency.clear();
}

// The backend now sells the conversion of the keys that are left over.
void JackpotTowerTradeModel::OnTowerExpired() { Spawn(RefreshTradeActions()); }

Task<> JackpotTowerTradeModel::RefreshTradeActions() {
  ++_refreshes;
  const ScopeGuard finished([this] { --_refreshes; });
  const auto actions = co_await _service.GetTradeActions();
  // Without a list the failure is only reported and the task ends normally, so a loading step that
  // awaits it does not fail for this reason.
  if (!actions) {
    _errors.ReportNewRelicHandledException(JackpotTowerErrors::TradeActionApiErrorStartup(),
                                           errors::ErrorSeverity::Silent);
    co_return;
  }
  // Nothing suspends between these two assignments, so other code on this thread does not see a
  // currency that belongs to an older list.
  _actions = *actions;
  _conversionCurrency = FindConversionCurrency(_actions);
}

rewards::RewardList JackpotTowerTradeModel::GetRewardsForJackpotTowerOrbTrade() const {
  for (const auto& action : _actions) {
    // The action is recognised by its reward, not by its price, and the first one with an orb
    // decides. The list holds the possible contents without their odds.
    const auto orb = JackpotTowerRewardExtensions::GetJackpotTowerOrb(action->Rewards);
    if (!orb) continue;
    rewards::RewardList contents;
    for (const auto& each : orb->Value->Droprates) contents.push_back(each->Reward);
    return contents;
  }
  return {};
}

JackpotTowerTradeModel::TradeAction JackpotTowerTradeModel::GetJackpotTowerOrbTradeAction(
    const std::string& collectableCurrency) const {
  for (const auto& each : _actions) {
    const auto keys = KeysOf(*each);
    // The currency must match too, since an ended tower's keys may be on sale at the same time.
    if (keys && keys->Subtype == collectableCurrency && keys->Amount == KeysForAnOrb) return each;
  }
  return nullptr;
}

JackpotTowerTradeModel::TradeAction JackpotTowerTradeModel::GetConversionTradeAction(
    std::int64_t specialKeyCount) const {
  TradeAction best;
  for (const auto& each : _actions) {
    const auto keys = KeysOf(*each);
    // With 7 keys and conversions for 1, 5 and 10, the one for 10 is skipped and 5 beats 1. Of two
    // equal prices the earlier action stays.
    if (!keys || keys->Subtype != _conversionCurrency || keys->Amount > specialKeyCount) continue;
    // Reading the front cost of best needs no check, because KeysOf has already found it for that
    // action.
    if (!best || keys->Amount > best->Costs.front()->Amount) best = each;
  }
  return best;
}

Task<rewards::UncollectedRewardList> JackpotTowerTradeModel::Trade(int tradeActionId) {
  return _service.Trade({tradeActionId});
}

Task<> JackpotTowerTradeModel::TradeCurrency(std::int64_t specialKeyCount) {
  const TradeAction conversion = GetConversionTradeAction(specialKeyCount);
  if (!conversion) throw InvalidOperationException("No trade takes the keys of the ended tower");
  // Performs one trade only: with 7 keys and a best conversion for 5, this call does not convert
  // the other 2. The rewards that Trade returns are not passed on.
  co_await Trade(conversion->Id);
}

}  // namespace qs::jackpot_tower
