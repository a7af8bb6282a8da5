/*
 * Shows in the tooltip which orbs the current bet can win. ConfigureTooltip builds the reward data
 * for the bets and hands it to the multiplier bar before the first UpdateBet, which needs both in
 * place. From then on UpdateBet alone moves the bar, resets the icons and relights those whose
 * type matches a pack.
 */
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_orb_tooltip_item.h"

#include <algorithm>

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::zarnel::SpinToWinOrbTooltipItem>;

namespace qs::zarnel {

void SpinToWinOrbItem::Show(bool isEnabled, bool isLikeliest, bool isOnlyOne) {
  EnabledIcon->SetActive(isEnabled);
  FireVfx->SetActive(isLikeliest || isOnlyOne);
  HighChanceInfoIcon->SetActive(isLikeliest);
  OnlyInfoIcon->SetActive(isOnlyOne);
}

void SpinToWinOrbTooltipItem::ConfigureTooltip(api::event_settings_tooltip::IEventSettingTooltip& tooltip,
                                               std::int64_t bet, const std::vector<std::int64_t>& allBets) {
  _orbs = SpinToWinBetRules::GetOrbRewardsData(tooltip, allBets);
  MultiplierItem->ConfigureMultiplierItem(_orbs);
  UpdateBet(bet);
}

// Bets above the last one with orbs win the same. The backend lists the likeliest orb first.
void SpinToWinOrbTooltipItem::UpdateBet(std::int64_t bet) {
  // If the last entry is for a bet of 500, a bet of 800 is looked up as 500. Without entries
  // nothing is found, and the tooltip shows as locked.
  const std::int64_t shown = std::min(bet, _orbs.empty() ? 0 : _orbs.back().Bet);
  MultiplierItem->UpdateBet(shown);
  for (const auto& each : OrbItems) each->SetToDisabledState();

  const auto orbs = std::ranges::find(_orbs, shown, &SpinToWinNextGenOrbRewardData::Bet);
  const bool isLocked = orbs == _orbs.end() || orbs->Quantity() == 0;
  LockedBetInfo->SetActive(isLocked);
  LockedHeader->SetActive(isLocked);
  if (isLocked) return;

  std::vector<Handle<SpinToWinOrbItem>> possible;
  for (const auto& pack : orbs->RewardPacks) {
    const auto item = std::ranges::find_if(OrbItems, [&](const auto& each) { return *each->OrbType == pack->AssetId; });
    if (item != OrbItems.end()) possible.push_back(*item);
  }
  const bool isOnlyOne = possible.size() == 1;
  // Comparing addresses marks the first icon alone; a single possible orb gets the other mark
  // instead.
  for (const auto& each : possible) each->SetToEnabledState(!isOnlyOne && &each == &possible.front(), isOnlyOne);
}

}  // namespace qs::zarnel
