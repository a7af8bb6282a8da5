/*
 * Holds the loaded trade actions, answers lookups from them and passes trades to the service.
 * Startup fills the list, and until then lookups find nothing. The lookups share Find, and Trade
 * keeps the task of each action so that a repeated request can join it.
 */
#include "client/features/wallet/trade/impl/diamond_trade_model.h"

#include "api/trade/records.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/wallet/trade/impl/diamond_trade_actions_service.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::wallet {

// Forgetting the running trades matters too: a trade started after the reset must not join one
// from before it.
void DiamondTradeModel::Reset() {
  _actions.clear();
  _running.clear();
}

Task<> DiamondTradeModel::Startup() {
  if (!_featureFlags.IsFeatureEnabled(app::FeatureFlags::ShowDiamonds)) co_return;
  // A failed load gives nullopt and so leaves the previous list in place.
  if (auto actions = co_await _service.GetTradeActions()) _actions = std::move(*actions);
}

std::optional<DiamondTradeActionData> DiamondTradeModel::GetActionData(std::string_view displayType) const {
  return Find(&api::trade::TradeAction::DisplayType, displayType);
}

std::optional<DiamondTradeActionData> DiamondTradeModel::GetActionData(int actionId) const {
  return Find(&api::trade::TradeAction::Id, actionId);
}

template <class Member, class Value>
std::optional<DiamondTradeActionData> DiamondTradeModel::Find(Member member, const Value& value) const {
  for (const auto& each : _actions) {
    // An action without costs is passed over, not returned as free, so a later match with a cost
    // can still be found.
    if ((*each).*member != value || each->Costs.empty()) continue;
    const std::int64_t cost = each->Costs.front()->Amount;
    // Compares with the displayed balance, and an equal amount is enough: with 50 diamonds shown,
    // a cost of 50 gives true and 51 gives false.
    return DiamondTradeActionData{.Cost = cost,
                                  .ActionId = each->Id,
                                  .ActionName = each->DisplayType,
                                  .HasEnoughDiamonds = _diamonds.DisplayBalance().Value() >= cost};
  }
  return std::nullopt;
}

Task<> DiamondTradeModel::Trade(int actionId) {
  const auto running = _running.find(actionId);
  // A copy of the unfinished task is returned, so both callers wait for one request and the
  // diamonds are spent once. A finished task does not count, and the next trade of that action is
  // sent anew.
  if (running != _running.end() && !running->second.IsDone()) return running->second;
  return _running.insert_or_assign(actionId, _service.Trade(actionId)).first->second;
}

}  // namespace qs::wallet
