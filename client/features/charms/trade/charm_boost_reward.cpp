/*
 * Turns two kinds of push from the backend into flat lists of rewards for display. Small factories
 * fix the flags and the text of a reward, and the two CreateRewards overloads pick a factory for
 * each entry that they keep. A boosted round yields rewards to show after the spin, a full charge
 * yields the contents of its packs as instant rewards. No state is kept, and entries that fit no
 * case are dropped without an error.
 */
#include "client/features/charms/trade/charm_boost_reward.h"

#include <utility>

#include "api/charms/records.h"
#include "api/missions/records.h"
#include "api/shared/records.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/wallet/balance_math.h"

namespace qs::charms {
namespace {

using api::charms::CharmBoostType;
using rewards::RewardType;
using utils::CurrencyFormatUtil;

constexpr int kRewardPackAmount = 1;

// Bets and wins are multiplied as a whole. Of the others, the player has already received the base.
std::int64_t RewardedAmount(CharmBoostType boost, const api::charms::IMultiplierReward& reward) {
  const bool isWhole = boost == CharmBoostType::WinMultiplier || boost == CharmBoostType::BetMultiplier;
  // With a base of 1,000 and a total of 3,000, a win multiplier reports 3,000, a boost of another
  // or unknown type 2,000.
  return isWhole ? reward.TotalValue : wallet::Minus(reward.TotalValue, reward.BaseValue);
}

}  // namespace

CharmBoostReward CharmBoostReward::CreateRewardPackReward(std::string assetId) {
  return {.Type = RewardType::RewardPack,
          .Amount = kRewardPackAmount,
          .DisplayText = CurrencyFormatUtil::Format(kRewardPackAmount, false),
          .AssetId = std::move(assetId),
          .ShouldShowAfterSpin = true};
}

CharmBoostReward CharmBoostReward::CreateCurrencyReward(RewardType type, std::int64_t amount) {
  return {.Type = type,
          .Amount = amount,
          .DisplayText = CurrencyFormatUtil::Format(amount, false),
          .ShouldShowAfterSpin = true};
}

CharmBoostReward CharmBoostReward::CreateInstantCurrencyReward(RewardType type, std::int64_t amount) {
  auto reward = CreateCurrencyReward(type, amount);
  reward.ShouldShowAfterSpin = false;
  return reward;
}

CharmBoostReward CharmBoostReward::CreateJackpotReward(std::int64_t amount, float multiplier) {
  // Amount holds the coins, but the text shows the multiplier: 1.3 becomes "130%". The cast cuts
  // off fractions of a percent.
  return {.Type = RewardType::Coins,
          .Amount = amount,
          .DisplayText = std::to_string(static_cast<int>(multiplier * 100.0f)) + "%",
          .ShouldShowAfterSpin = true,
          .IsJackpotReward = true};
}

CharmBoostRewardList CreateRewards(const api::charms::ICharmSpinBoostPush& push) {
  CharmBoostRewardList rewards;
  for (const auto& each : push.MultiplierRewards) {
    if (each->Type == RewardType::RewardPack) {
      // A pack without a value is still listed, with an empty asset id.
      rewards.push_back(CharmBoostReward::CreateRewardPackReward(each->Value ? each->Value->AssetId : ""));
    } else if (push.BoostType == CharmBoostType::JackpotMultiplier && each->Type == RewardType::Coins) {
      rewards.push_back(
          CharmBoostReward::CreateJackpotReward(wallet::Minus(each->TotalValue, each->BaseValue), push.Multiplier));
    } else if (each->TotalValue != 0) {
      // The total is tested, not the difference: gems with a base of 5 and a total of 0 are
      // dropped.
      rewards.push_back(CharmBoostReward::CreateCurrencyReward(each->Type, RewardedAmount(push.BoostType, *each)));
    }
  }
  for (const auto& each : push.AdditionalRewards) {
    // A record that is neither a pack with a value nor a plain value adds nothing, whereas a plain
    // value of 0 is kept, unlike a total of 0 above.
    const auto* pack = dynamic_cast<api::shared::IRewardPackReward*>(each.get());
    const auto* value = dynamic_cast<api::shared::IValueReward*>(each.get());
    if (pack && pack->Value) {
      rewards.push_back(CharmBoostReward::CreateRewardPackReward(pack->Value->AssetId));
    } else if (value) {
      rewards.push_back(CharmBoostReward::CreateCurrencyReward(value->Type, value->Value));
    }
  }
  return rewards;
}

CharmBoostRewardList CreateRewards(const api::charms::ICharmSocketProgressPush& push) {
  CharmBoostRewardList rewards;
  if (!push.Rewards) return rewards;
  for (const auto& each : push.Rewards->Rewarded) {
    const auto* pack = dynamic_cast<api::shared::IRewardPackReward*>(each->Item.get());
    // Bare items are passed over: of 9 loose coins and a pack with 500, the list has just the 500.
    if (!pack || !pack->Value) continue;
    for (const auto& reward : pack->Value->Rewards) {
      const auto* value = dynamic_cast<api::shared::IValueReward*>(reward.get());
      if (value) rewards.push_back(CharmBoostReward::CreateInstantCurrencyReward(value->Type, value->Value));
    }
  }
  return rewards;
}

}  // namespace qs::charms
