/*
 * Keeps the list of summons that shards can buy, checks whether the player can pay for one, and
 * performs it. RefreshTradeActions turns the backend's records into offers, and
 * GetDisplayTradeAction looks them up by id. Trade sends the purchase, picks the charms' fragments
 * out of the returned packs and lets the charms model apply them, so a failed purchase changes no
 * charm.
 */
#include "client/features/charms/trade/shards_trade_model.h"

#include <algorithm>
#include <string>
#include <utility>

#include "api/shared/records.h"
#include "api/trade/records.h"
#include "base/exception.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/models/charms_trade_actions_service.h"
#include "client/features/wallet/currency_type.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::charms {
namespace {

CharmsShardType GetResponseShardType(const std::string& subtype) {
  if (subtype == "normal_shards") return CharmsShardType::Normal;
  if (subtype == "special_shards") return CharmsShardType::Special;
  // An unknown subtype makes the whole refresh fail, not just this offer.
  throw ArgumentOutOfRangeException("type");
}

// Only the first cost counts.
TradeActionData GetDataFromTradeAction(const api::trade::ITradeAction& action) {
  if (action.Costs.empty()) throw ArgumentOutOfRangeException("type");
  const auto& cost = *action.Costs.front();
  return {.Id = action.Id,
          .Name = action.Name,
          .DisplayAmount = action.InternalName,
          .ShardType = GetResponseShardType(cost.Subtype),
          .Cost = cost.Amount,
          .Rewards = action.Rewards};
}

}  // namespace

bool ShardsTradeModel::IsShards(wallet::CurrencyType currency) {
  return currency == wallet::CurrencyType::NormalShards || currency == wallet::CurrencyType::SpecialShards;
}

Task<> ShardsTradeModel::Startup() {
  // Set before the request, so the type is back to normal even if loading fails.
  SetCurrentShardType(CharmsShardType::Normal);
  return RefreshTradeActions();
}

Task<> ShardsTradeModel::RefreshTradeActions() {
  const auto actions = co_await _service.GetTradeActions();
  // Without an answer the old offers stay and no event is raised.
  if (!actions) co_return;
  std::vector<TradeActionData> offers;
  // Built in a local list, because a record that can't be converted throws and must not leave half
  // of the offers behind.
  for (const auto& each : *actions) offers.push_back(GetDataFromTradeAction(*each));
  _tradeActions = std::move(offers);
  TradeActionsReceived();
}

DisplayTradeActionData ShardsTradeModel::GetDisplayTradeAction(int id) const {
  const auto found = std::ranges::find(_tradeActions, id, &TradeActionData::Id);
  if (found == _tradeActions.end()) return {};
  // The casts give both branches the common base type, which the conditional operator needs.
  wallet::IWalletModel& wallet = found->ShardType == CharmsShardType::Normal
                                     ? static_cast<wallet::IWalletModel&>(_normalShards)
                                     : static_cast<wallet::IWalletModel&>(_specialShards);
  // A balance equal to the cost is enough.
  return {.TradeActionData = *found, .CanBePerformed = wallet.ServerBalance().Value() >= found->Cost};
}

Task<CharmsUpgradeResult> ShardsTradeModel::Trade(int id) {
  auto fragments = GetFragmentsData(co_await _service.Trade({id}));
  // Passes the fragments without moving them, since the result below still needs them.
  auto summary = co_await _charms.UpgradeCharms(fragments);
  co_return CharmsUpgradeResult::Of(std::move(fragments), std::move(summary), id);
}

// A pack can also hold other currencies, such as shards.
FragmentList ShardsTradeModel::GetFragmentsData(
    const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>& rewards) const {
  FragmentList fragments;
  for (const auto& each : rewards) {
    const auto* pack = dynamic_cast<api::shared::IRewardPackReward*>(each->Item.get());
    if (!pack || !pack->Value) continue;
    for (const auto& reward : pack->Value->Rewards) {
      const auto* currency = dynamic_cast<api::shared::ICurrencyReward*>(reward.get());
      auto charm = currency && currency->Value ? _charms.GetCharmForFragment(currency->Value->Type) : nullptr;
      if (!charm) continue;
      // Two rewards for the same charm stay two entries. A missing amount counts as 0, but the
      // charm is still listed.
      fragments.push_back(std::make_shared<FragmentData>(
          FragmentData{.CharmData = std::move(charm), .FragmentsAmount = currency->Value->Value.value_or(0)}));
    }
  }
  return fragments;
}

}  // namespace qs::charms
