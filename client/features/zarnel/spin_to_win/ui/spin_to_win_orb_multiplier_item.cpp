/*
 * Draws a bar with one mark for each number of orbs that the bets can win. ConfigureMultiplierItem
 * keeps the bets that count and creates the marks; UpdateBet then moves the bar and activates the
 * mark with the quantity of the bet. Both place a bet through PositionOf, so bar and marks agree,
 * except that a mark at 0 is lifted a little.
 */
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_orb_multiplier_item.h"

#include <algorithm>

#include "base/format.h"
#include "engine/scene/game_object.h"

namespace qs::zarnel {
namespace {

constexpr float kLeastPosition = 0.01f;  // a bar without progress hides its mark

}  // namespace

void SpinToWinNextGenProgressIndicatorItem::SetActiveVersion(bool isActive) {
  NormalVersion->SetActive(!isActive);
  ActiveVersion->SetActive(isActive);
}

void SpinToWinNextGenProgressIndicatorItem::SetMultiplierText(int multiplier) {
  for (const auto& each : MultiplierTexts) each->SetText(Format("x{0}", multiplier));
}

void SpinToWinNextGenProgressIndicatorItem::SetPosition(float position) {
  Place->SetProgress(position > 0 ? position : kLeastPosition);
}

void SpinToWinNextGenProgressIndicatorItem::ToggleSeparator(bool isOn) {
  for (const auto& each : SeparatorLines) each->SetActive(isOn);
}

void SpinToWinOrbMultiplierItem::ConfigureMultiplierItem(const std::vector<SpinToWinNextGenOrbRewardData>& orbs) {
  // The most has to be known before the second pass, which keeps only the first bet that wins it.
  int most = 0;
  for (const auto& each : orbs) most = std::max(most, each.Quantity());
  std::map<int, std::int64_t> bets;  // the first with each quantity
  for (const auto& each : orbs) {
    const int quantity = each.Quantity();
    // For the bets 100, 200, 300 and 400 with 1, 1, 2 and 2 orbs, this keeps the first three. The
    // mark x1 then stands at 100 and x2 at 300.
    if (quantity == 0 || (quantity == most && bets.contains(most))) continue;
    _orbs.push_back(each);
    bets.emplace(quantity, each.Bet);
  }
  if (bets.empty()) return;
  // The map is sorted by quantity, so its last entry is the first bet with the most orbs.
  _lastBet = bets.rbegin()->second;

  for (const auto& [quantity, bet] : bets) {
    auto& indicator = Indicator.Create(IndicatorParent.Get());
    indicator.SetMultiplierText(quantity);
    indicator.SetActiveVersion(false);
    indicator.SetPosition(PositionOf(bet));
    _indicators[quantity] = &indicator;
  }
  _indicators.begin()->second->ToggleSeparator(false);
  _indicators.rbegin()->second->ToggleSeparator(false);
}

void SpinToWinOrbMultiplierItem::UpdateBet(std::int64_t bet) {
  // Higher bets are shown as the one that first reaches the most.
  const std::int64_t shown = std::min(bet, _lastBet);
  const float position = PositionOf(shown);
  BetProgress->SetProgress(position);
  MaxGlow->SetActive(position == 1);
  MaxMultiplierText->SetActive(position == 1);
  MultiplierText->SetActive(position != 1);

  const auto orbs = std::ranges::find(_orbs, shown, &SpinToWinNextGenOrbRewardData::Bet);
  for (const auto& [quantity, indicator] : _indicators) {
    indicator->SetActiveVersion(orbs != _orbs.end() && orbs->Quantity() == quantity);
  }
}

// A single bet is the end of the bar.
float SpinToWinOrbMultiplierItem::PositionOf(std::int64_t bet) const {
  const auto found = std::ranges::find(_orbs, bet, &SpinToWinNextGenOrbRewardData::Bet);
  if (found == _orbs.end()) return 0;
  if (_orbs.size() == 1) return 1;
  // Bets are spaced by their index and not by their size: 100, 200 and 1000 lie at 0, 0.5 and 1.
  return static_cast<float>(found - _orbs.begin()) / static_cast<float>(_orbs.size() - 1);
}

}  // namespace qs::zarnel
