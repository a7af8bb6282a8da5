/*
 * Adds one item for each distinct pack id, skipping null entries and repeated ids, before it sets
 * up the scroll view.
 */
#include "client/features/store/upsale/ui/upsale_orbs_info_popup.h"

#include <set>

namespace qs::store {

void UpsaleOrbsRatesInfoPopupView::SetupView(const rewards::RewardPackDropRatesList& packs) {
  std::set<int> shown;
  for (const auto& each : packs) {
    if (each && shown.insert(each->Id).second) CreateDropRatesItemView({each}, false);
  }
  SetupScrollView(0);
}

}  // namespace qs::store
