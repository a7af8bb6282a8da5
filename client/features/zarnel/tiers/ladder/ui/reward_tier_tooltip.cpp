/*
 * Writes a tier's level and a perk's description into the tooltip, and activates its object before
 * the base class shows it and deactivates it after the dismissal.
 */
#include "client/features/zarnel/tiers/ladder/ui/reward_tier_tooltip.h"

#include "base/format.h"

template class qs::KnownComponent<qs::zarnel::RewardTierTooltip>;

namespace qs::zarnel {

void RewardTierTooltip::SetTexts(int tierLevel, const std::string& description) {
  // Keeps the format from the first call, because the label loses its placeholder: "Tier {0}"
  // becomes "Tier 3".
  if (!_headerFormat) _headerFormat = HeaderText->GetText();
  HeaderText->SetText(Format(*_headerFormat, tierLevel));
  DescriptionText->Translate("", {std::to_string(tierLevel), description});
}

void RewardTierTooltip::ShowToolTip() {
  Owner().SetActive(true);
  BaseAutoCloseTooltip::ShowToolTip();
}

void RewardTierTooltip::DismissTooltip() {
  BaseAutoCloseTooltip::DismissTooltip();
  Owner().SetActive(false);
}

}  // namespace qs::zarnel
