/*
 * Keeps the currency that each bet can win and draws it as a bar and an amount. ConfigureTooltip
 * reads the amounts once, and UpdateBet then looks up each new bet in them. PositionOf splits the
 * bar at the separator: bets without a reward stay up to it, rewarded ones start from it.
 */
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_currency_tooltip_item.h"

#include <algorithm>
#include <iterator>

#include "client/core/utils/currency_format_util.h"
#include "client/features/zarnel/spin_to_win/impl/spin_to_win_bet_rules.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::zarnel::SpinToWinCurrencyTooltipItem>;

namespace qs::zarnel {

void SpinToWinCurrencyTooltipItem::ConfigureTooltip(api::event_settings_tooltip::IEventSettingTooltip& tooltip,
                                                    std::int64_t bet, const std::vector<std::int64_t>&) {
  _amounts = SpinToWinBetRules::GetBetToCurrencyRewardMap(tooltip, CurrencyType);
  Separator->SetProgress(SeparatorPosition);
  UpdateBet(bet);
}

void SpinToWinCurrencyTooltipItem::UpdateBet(std::int64_t bet) {
  // PositionOf reads the first entry of the map, so an empty map must not get that far.
  if (_amounts.empty()) return;
  const float position = PositionOf(bet);
  BetProgress->SetProgress(position);
  MaxRewardHighlight->SetActive(position == 1);

  const auto amount = _amounts.find(bet);
  const bool isUnlocked = amount != _amounts.end();
  LockedHighlight->SetActive(!isUnlocked);
  SeparatorLocked->SetActive(!isUnlocked);
  SeparatorUnlocked->SetActive(isUnlocked);
  Amount->Owner().SetActive(isUnlocked);
  if (isUnlocked) Amount->SetText(utils::CurrencyFormatUtil::Format(amount->second, true));
}

float SpinToWinCurrencyTooltipItem::PositionOf(std::int64_t bet) const {
  const auto found = _amounts.find(bet);
  if (found == _amounts.end()) {
    const std::int64_t lowest = _amounts.begin()->first;
    // Keeps the division below away from a lowest bet of zero or less.
    if (lowest < 1) return 0;
    // With 100 as the lowest bet and the separator at 0.25, a bet of 40 gives 0.1. A bet above the
    // lowest is held at the separator.
    return std::clamp(static_cast<float>(bet) / static_cast<float>(lowest) * SeparatorPosition, 0.0f,
                      *SeparatorPosition);
  }
  // The index counts from 0, so the lowest bet lies exactly on the separator.
  const auto index = static_cast<float>(std::distance(_amounts.begin(), found));
  return SeparatorPosition + index / static_cast<float>(_amounts.size()) * (1 - SeparatorPosition);
}

}  // namespace qs::zarnel
