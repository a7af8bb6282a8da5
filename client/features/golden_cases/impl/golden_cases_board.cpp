/*
 * Builds the board of a stage from the backend's chase and ranks its prizes. Of copies the prizes,
 * sorts them by amount, ranks them and only then fills up the board with jackpots. GetRankMapping
 * relies on that sorting, and RankOf repeats it to rank a prize that was already won.
 */
#include "client/features/golden_cases/impl/golden_cases_board.h"

#include <algorithm>
#include <utility>

#include "api/reward_chase/records.h"
#include "api/shared/records.h"
#include "base/exception.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::golden_cases {
namespace {

using Ranks = std::vector<std::pair<std::int64_t, GoldenCaseItemRank>>;

// The first entry with an amount wins. The cases must be in ascending order.
Ranks GetRankMapping(const std::vector<GoldenCaseItemDto>& cases) {
  std::vector<std::int64_t> amounts;  // of the regular prizes, each once
  for (const auto& each : cases) {
    // Equal amounts are neighbours in sorted input, so a look at the last one is enough: 10, 10,
    // 20 gives 10, 20.
    if (!each.IsPremium && (amounts.empty() || amounts.back() != each.RewardAmount)) {
      amounts.push_back(each.RewardAmount);
    }
  }
  if (amounts.empty()) return {};
  const std::size_t count = amounts.size();
  using enum GoldenCaseItemRank;
  // Needs a jackpot among the cases, because the result of the search is used unchecked. Regular
  // amounts 10, 20, 50, 100 become Lowest, SecondLowest, SecondHighest and Highest. With only 10
  // and 20, the 20 matches three entries and the first of them makes it SecondLowest.
  return {{std::ranges::find(cases, true, &GoldenCaseItemDto::IsPremium)->RewardAmount, Jackpot},
          {amounts.front(), Lowest},
          {amounts[count > 1 ? 1 : 0], SecondLowest},
          {amounts.back(), Highest},
          {amounts[count > 2 ? count - 2 : count - 1], SecondHighest}};
}

GoldenCaseItemRank RankIn(const Ranks& ranks, std::int64_t amount) {
  const auto rank = std::ranges::find(ranks, amount, &Ranks::value_type::first);
  return rank == ranks.end() ? GoldenCaseItemRank::Default : rank->second;
}

}  // namespace

GoldenCasesDto GoldenCasesDto::Of(const api::reward_chase::IChaseReward& chase) {
  if (!chase.Rewards) throw ArgumentException("The chase has no prizes");
  GoldenCasesDto board{
      .Id = chase.Id, .CurrentStage = chase.CurrentStage, .StartTime = chase.StartTs, .EndTime = chase.EndTs};
  auto& cases = board.Cases;
  for (const auto& each : *chase.Rewards) {
    if (!each || !each->Reward) throw ArgumentException("A case of the chase has no prize");
    cases.push_back({.RewardId = each->Reward->Id,
                     .IsPremium = each->IsPremium,
                     .RewardAmount = rewards::RewardExtensions::GetAmount(each->Reward),
                     .Chance = each->Chance});
  }
  std::ranges::stable_sort(cases, {}, &GoldenCaseItemDto::RewardAmount);

  const auto jackpot = std::ranges::find(cases, true, &GoldenCaseItemDto::IsPremium);
  if (jackpot == cases.end()) throw InvalidOperationException("The chase has no jackpot");
  // A copy by value, because the resize below can move the elements and leave the iterator
  // dangling.
  GoldenCaseItemDto copy = *jackpot;
  copy.ItemRank = GoldenCaseItemRank::Jackpot;

  const Ranks ranks = GetRankMapping(cases);
  for (auto& each : cases) each.ItemRank = RankIn(ranks, each.RewardAmount);
  // Five prizes get three more jackpots here, and eight or more stay as they are. The ids follow
  // last, so that they number the copies too.
  cases.resize(std::max(cases.size(), GoldenCasesCount), copy);
  for (std::size_t i = 0; i < cases.size(); ++i) cases[i].Id = static_cast<int>(i) + 1;
  return board;
}

GoldenCaseItemRank GoldenCasesDto::RankOf(const api::shared::IUncollectedReward& prize) const {
  // Goes by the source and not by the amount, since the jackpot of the next stage may be worth
  // something else.
  if (IsJackpotCase(prize)) return GoldenCaseItemRank::Jackpot;
  if (Cases.empty()) return GoldenCaseItemRank::Default;
  const std::int64_t amount = rewards::RewardExtensions::GetAmount(prize.Item);
  auto cases = Cases;
  // Puts the prize back among the others, in a copy, so that it has a rank even if this board
  // lacks it: 50 won against 10, 20 and 100 is SecondHighest. If the amount is still there, the
  // mapping merges the two.
  cases.push_back({.RewardAmount = amount});
  std::ranges::stable_sort(cases, {}, &GoldenCaseItemDto::RewardAmount);
  return RankIn(GetRankMapping(cases), amount);
}

bool IsJackpotCase(const api::shared::IUncollectedReward& prize) {
  return prize.Source == api::shared::RewardSourceType::RewardChasePremium;
}

}  // namespace qs::golden_cases
