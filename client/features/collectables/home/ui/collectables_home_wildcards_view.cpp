/*
 * Switches the wildcards button to fit the feature and the number of unopened wildcards, and
 * decides what a click does.
 */
#include "client/features/collectables/home/ui/collectables_home_wildcards_view.h"

#include <string>

namespace qs::collectables {

void CollectablesHomeWildcardsView::OnCreated() {
  WildcardsButton->Clicked += {this, [this] {
                                 WildcardsButtonClicked();
                                 if (_unopenedAmount > 0) return OpenWildcardsViewClicked();
                                 WildcardsTooltip->ShowToolTip();
                               }};
}

void CollectablesHomeWildcardsView::SetupWildcard(bool isEnabled, int unopenedAmount) {
  constexpr int kMostInIndicator = 99;
  // Kept for the click handler, which chooses between the wildcards and the tooltip.
  _unopenedAmount = unopenedAmount;
  NoWildcardsTrophiesButton->SetActive(!isEnabled);
  WildcardsTrophiesButton->SetActive(isEnabled);
  WildcardsIndicator->SetActive(unopenedAmount > 0);
  // 99 is shown as a number, 100 as an exclamation mark.
  WildcardsIndicatorText->SetText(unopenedAmount <= kMostInIndicator ? std::to_string(unopenedAmount) : "!");
}

}  // namespace qs::collectables
