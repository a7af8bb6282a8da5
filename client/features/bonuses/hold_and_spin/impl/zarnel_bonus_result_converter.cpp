/*
 * Converts the backend's zarnel bonus result into the list of spins that is played back. The
 * centre reel's spin always comes first, followed by one result for each side spin, in the
 * backend's order. Rewards are looked up by id in the lists that come with the result, and only
 * value rewards are carried over. Missing mandatory data throws, so a caller gets a whole result
 * or none.
 */
#include "client/features/bonuses/hold_and_spin/impl/zarnel_bonus_result_converter.h"

#include <algorithm>
#include <cstdint>
#include <optional>
#include <tuple>
#include <vector>

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "base/exception.h"
#include "base/seq.h"
#include "client/features/bonuses/zarnel_bonus_collection_result.h"

namespace qs::bonuses {
namespace {

using Converter = ZarnelBonusResultConverter;
using api::bonuses::IZarnelBonusReelSpins;
using api::bonuses::IZarnelBonusResultData;
using api::bonuses::IZarnelReelReward;
using api::shared::IReward;
using api::shared::IValueReward;
using ReelRewards = std::vector<std::shared_ptr<IZarnelReelReward>>;

std::vector<std::shared_ptr<IValueReward>> ValueRewardsOf(const std::vector<std::shared_ptr<IReward>>& rewards) {
  return Seq(rewards).OfType<IValueReward>().ToVector();
}

// Returns null for an unknown id; the centre reel tolerates that, the side reels do not.
std::shared_ptr<IZarnelReelReward> FindById(const ReelRewards& rewards, int id) {
  const auto found = std::ranges::find(rewards, id, [](const auto& each) { return each->Id; });
  return found == rewards.end() ? nullptr : *found;
}

// Takes the first coin reward only. No coins gives nullopt rather than 0, so that OrderOf can tell
// the two apart.
std::optional<std::int64_t> CoinsOf(const IZarnelReelReward& reward) {
  for (const auto& each : ValueRewardsOf(reward.Rewards)) {
    if (each->Type == api::shared::RewardType::Coins) return each->Value;
  }
  return std::nullopt;
}

// The cheapest prize comes first; prizes without coins and then the triggers of the side reels come last.
auto OrderOf(const std::shared_ptr<IZarnelReelReward>& reward) {
  const auto coins = CoinsOf(*reward);
  // Tuples compare from left to right and false sorts before true, so the amount matters only
  // between prizes that agree on the first two parts.
  return std::tuple(reward->TriggersSideReels, !coins.has_value(), coins.value_or(0));
}

// Takes the list by value, since sorting must not reorder the backend's record. For prizes of 500
// and 200 coins, the sorted order is 200, 500, so landing on 500 gives FirstRoyalIndex + 1. The
// stable sort keeps equal prizes in the backend's order. The landed reward must come from this
// list, as it is found again by pointer.
int SymbolOf(const std::shared_ptr<IZarnelReelReward>& landed, ReelRewards rewards) {
  if (landed->TriggersSideReels) return Converter::SideReelTriggerIndex;
  std::ranges::stable_sort(rewards, {}, OrderOf);
  return Converter::FirstRoyalIndex + static_cast<int>(std::ranges::find(rewards, landed) - rewards.begin());
}

ZarnelSpinResult CentreSpinOf(const IZarnelBonusResultData& bonus) {
  if (!bonus.CenterReelRewards) throw ArgumentException("Zarnel bonus: Center Reel Rewards are null.");
  // These values stand if the prize id is unknown: the first royal symbol, without rewards.
  ReelRewardData position{.ReelId = Converter::CenterReelId, .RewardId = Converter::FirstRoyalIndex};
  if (const auto landed = FindById(*bonus.CenterReelRewards, bonus.CenterReelPrizeId)) {
    position.RewardId = SymbolOf(landed, *bonus.CenterReelRewards);
    position.ValueRewards = ValueRewardsOf(landed->Rewards);
  }
  // Both side reels are blocked while the centre spins. The counter starts at 3 if side spins
  // follow, and at 0 if this is the only spin.
  return {.BlockedReels = {Converter::LeftReelId, Converter::RightReelId},
          .ReelRewards = {position},
          .HasWin = true,
          .SpinsLeft = bonus.Spins ? 3 : 0};
}

ZarnelSpinResult SideSpinOf(const IZarnelBonusReelSpins& spin, const ReelRewards& rewards) {
  ZarnelSpinResult result{.BlockedReels = {Converter::CenterReelId}, .SpinsLeft = spin.SpinsLeft};
  for (const auto& prize : spin.SideReelPrizes) {
    const auto reward = FindById(rewards, prize->PrizeId);
    // Without its reward the prize could not be shown, so the whole conversion fails.
    if (!reward) throw KeyNotFoundException("Zarnel bonus: a side reel prize has no reward.");
    const int place = prize->Position - 1;  // the backend counts from 1, over both reels
    const bool isLeft = place < Converter::SecondaryRowCapacity;
    // The right reel's places start again from 0. If a reel held 15 places, position 15 would be
    // place 14 on the left, and position 16 place 0 on the right.
    result.ReelRewards.push_back({.ReelId = isLeft ? Converter::LeftReelId : Converter::RightReelId,
                                  .PositionOnReel = isLeft ? place : place - Converter::SecondaryRowCapacity,
                                  .RewardId = Converter::SideReelTriggerIndex,
                                  .ValueRewards = ValueRewardsOf(reward->Rewards)});
  }
  // A spin on which nothing landed is kept, as a result without a win.
  result.HasWin = !result.ReelRewards.empty();
  return result;
}

}  // namespace

std::shared_ptr<const ZarnelBonusCollectionResult> ZarnelBonusResultConverter::GetConvertedSpinResults(
    const std::shared_ptr<IZarnelBonusResultData>& bonus) {
  if (!bonus) throw ArgumentException("Zarnel bonus is null.");
  const auto result = std::make_shared<ZarnelBonusCollectionResult>();
  for (const auto& each : bonus->SideReelRewards) {
    // Every possible side reward gets the same symbol; they differ only in their value rewards.
    result->PossibleSideReelRewards.push_back(
        {.RewardId = FirstRoyalIndex, .ValueRewards = ValueRewardsOf(each->Rewards)});
  }
  result->FullReelRewards = {.RewardId = FirstRoyalIndex, .ValueRewards = ValueRewardsOf(bonus->FullReelSetRewards)};
  result->SpinResults.push_back(CentreSpinOf(*bonus));
  // Spins can be absent, and then the centre spin is the whole result.
  if (bonus->Spins) {
    for (const auto& each : *bonus->Spins) result->SpinResults.push_back(SideSpinOf(*each, bonus->SideReelRewards));
  }
  return result;
}

}  // namespace qs::bonuses
