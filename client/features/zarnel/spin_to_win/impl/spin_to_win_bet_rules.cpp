/*
 * Answers two questions about a tooltip's actions by bet: which orbs each of a list of bets gets,
 * and how much of one currency. For orbs, each action's condition becomes a range, and the first
 * range that holds the bet decides. For currency, the condition only has to be of the at-least
 * kind, and the bets are those listed beside the amounts. No state is kept between calls.
 */
#include "client/features/zarnel/spin_to_win/impl/spin_to_win_bet_rules.h"

#include <limits>
#include <optional>
#include <string>

#include "base/log/log.h"
#include "base/parse_number.h"

namespace qs::zarnel {
namespace {

using api::event_settings_tooltip::IActionTriggerArgument;
using api::event_settings_tooltip::IEventAction;
using api::event_settings_tooltip::IEventSettingTooltip;

constexpr const char* kBetween = "BETWEEN";
constexpr const char* kAtLeast = ">=";

// Both ends belong to the range, so 100 to 499 followed by at least 500 leaves no whole bet
// uncovered.
struct BetRange {
  std::int64_t Lowest;
  std::int64_t Highest;  // included

  bool Contains(std::int64_t bet) const { return Lowest <= bet && bet <= Highest; }
};

// A missing text is no number either.
std::optional<std::int64_t> ReadBet(const IActionTriggerArgument& condition, std::size_t index) {
  const std::string text = index < condition.Values.size() ? condition.Values[index] : "";
  const auto bet = TryParseNumber<std::int64_t>(text);
  if (!bet) {
    Log::Warn(nullptr, "SpinToWinNextGen Config Invalid bet number format -> {0} -> {1}", condition.Name, text);
  }
  return bet;
}

std::optional<BetRange> GetBounds(const IEventAction& action) {
  const auto& condition = action.ActionTriggerArgument;
  if (!condition) return std::nullopt;
  const bool isBetween = condition->RelationalOperator == kBetween;
  // The match is exact: "between" in lower case or "=" makes the action unreadable, without a
  // warning.
  if (!isBetween && condition->RelationalOperator != kAtLeast) return std::nullopt;
  const auto lowest = ReadBet(*condition, 0);
  if (!lowest) return std::nullopt;
  // An at-least condition has no second value, so its range runs to the largest 64-bit number.
  const auto highest = isBetween ? ReadBet(*condition, 1) : std::numeric_limits<std::int64_t>::max();
  if (!highest) return std::nullopt;
  return BetRange{*lowest, *highest};
}

std::optional<SpinToWinNextGenOrbRewardData> GetOrbData(std::int64_t bet, IEventSettingTooltip& tooltip) {
  for (const auto& each : tooltip.Actions) {
    const auto range = GetBounds(*each);
    // Gives up instead of skipping. With an unreadable action before one for 500 and up, bet 500
    // gets nothing; with it after 100 to 499, bet 100 has already returned.
    if (!range) return std::nullopt;
    if (!range->Contains(bet)) continue;
    SpinToWinNextGenOrbRewardData orbs{.Bet = bet};
    // Without rewards the bet still gets an entry, whose Quantity is 0.
    if (!each->Rewards.empty()) orbs.RewardPacks = each->Rewards.front()->RewardPacks;
    return orbs;
  }
  return std::nullopt;
}

}  // namespace

std::vector<SpinToWinNextGenOrbRewardData> SpinToWinBetRules::GetOrbRewardsData(
    IEventSettingTooltip& tooltip, const std::vector<std::int64_t>& allBets) {
  std::vector<SpinToWinNextGenOrbRewardData> orbs;
  for (const std::int64_t bet : allBets) {
    if (auto ofBet = GetOrbData(bet, tooltip)) orbs.push_back(std::move(*ofBet));
  }
  return orbs;
}

std::map<std::int64_t, double> SpinToWinBetRules::GetBetToCurrencyRewardMap(
    IEventSettingTooltip& tooltip, api::event_settings_tooltip::RewardTooltipEnum kind) {
  std::map<std::int64_t, double> amounts;
  for (const auto& each : tooltip.Actions) {
    const bool isAtLeast = each->ActionTriggerArgument && each->ActionTriggerArgument->RelationalOperator == kAtLeast;
    if (!isAtLeast || each->Rewards.empty() || each->Rewards.front()->Type != kind) continue;
    // emplace keeps what is there, so the first amount of a bet wins, also across actions: 100
    // with 2 and later 100 with 9 leaves 2.
    for (const auto& value : each->Rewards.front()->Values) amounts.emplace(value->BetValue, value->CalculatedValue);
  }
  return amounts;
}

}  // namespace qs::zarnel
