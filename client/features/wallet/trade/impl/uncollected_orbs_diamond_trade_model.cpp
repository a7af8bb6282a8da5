/*
 * Picks the orb offers out of the loaded trade actions and keys them by the orb's asset id. An
 * action becomes an offer if its first reward pack is one of the three tradable orbs and the trade
 * model has a cost for it. Trades go back to that model under the same action id.
 */
#include "client/features/wallet/trade/impl/uncollected_orbs_diamond_trade_model.h"

#include <algorithm>

#include "api/shared/records.h"
#include "api/trade/records.h"
#include "base/promise_bridge.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"

namespace qs::wallet {
namespace {

using rewards::RewardPackId;

constexpr std::string_view kOrbsOnOffer[] = {RewardPackId::Purple, RewardPackId::Mythic, RewardPackId::Supernova};

// Null if the action sells no orb that may be traded.
std::shared_ptr<api::shared::IRewardPack> OrbOf(const api::trade::ITradeAction& action) {
  if (action.DisplayType != "urv_reward_pack") return nullptr;
  const auto packs = rewards::UncollectedRewardsUtilities::SplitRewardPacks(action.Rewards).second;
  // Looks at the first pack alone. Its value may be null, which the next line checks before it
  // reads the asset id.
  const auto orb = packs.empty() ? nullptr : packs.front()->Value;
  return orb && std::ranges::count(kOrbsOnOffer, orb->AssetId) ? orb : nullptr;
}

}  // namespace

IUncollectedOrbsDiamondTradeModel::Offers UncollectedOrbsDiamondTradeModel::GetTradingCostsForOrbs() const {
  Offers offers;
  // Checked again here because actions loaded earlier stay in the trade model when the flag goes
  // off.
  if (!_featureFlags.IsFeatureEnabled(app::FeatureFlags::ShowDiamonds)) return offers;
  for (const auto& each : _trades.TradeActions()) {
    const auto orb = OrbOf(*each);
    // The lookup by id also drops actions without a cost, so each offer that remains has a price.
    const auto data = orb ? _trades.GetActionData(each->Id) : std::nullopt;
    // If there are several offers of an orb, the first one stays.
    if (data) offers.insert({orb->AssetId, OrbDiamondTradeActionData{*data, orb->Name, orb->RewardPackId}});
  }
  return offers;
}

std::shared_ptr<IPromise<>> UncollectedOrbsDiamondTradeModel::Trade(int actionId) {
  // Since the trade model does the work, a repeated trade of an unanswered action joins the first
  // one here too.
  return ToPromise(_trades.Trade(actionId));
}

}  // namespace qs::wallet
