#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "api/event_settings_tooltip/records.h"

namespace qs::zarnel {

// The orbs that a spin at one bet can win.
struct SpinToWinNextGenOrbRewardData {
  std::int64_t Bet = 0;
  std::vector<std::shared_ptr<api::event_settings_tooltip::IRewardPack>> RewardPacks;

  // By which the tooltip says that the player's orbs are multiplied.
  int Quantity() const { return RewardPacks.empty() ? 0 : RewardPacks.front()->Quantity; }
};

// What the settings of a tooltip say about each bet.
struct SpinToWinBetRules {
  // One for each bet that an action covers, in the order of the bets. An action whose bets cannot be read also hides
  // those after it.
  static std::vector<SpinToWinNextGenOrbRewardData> GetOrbRewardsData(
      api::event_settings_tooltip::IEventSettingTooltip& tooltip, const std::vector<std::int64_t>& allBets);
  // The amounts of one currency, by bet.
  static std::map<std::int64_t, double> GetBetToCurrencyRewardMap(
      api::event_settings_tooltip::IEventSettingTooltip& tooltip, api::event_settings_tooltip::RewardTooltipEnum kind);
};

}  // namespace qs::zarnel
