/*
 * Fills the odds view with one item per pack, puts the pack's picture and name into the item's
 * header, and sets up the scroll view once the items exist.
 */
#include "client/features/rewards/odds/ui/orb_odds_information_view.h"

#include "engine/assets/skeleton_rule.h"

namespace qs::rewards {
namespace {

// The cast in SetupView succeeds only for items of this type.
const bool kItemsAreTiles = AmendSkeleton<OrbOddsInformationView>(
    "_itemTemplate", {.Make = &ComponentType::Of<OrbOddsInformationRewardTileView>()});

}  // namespace

void OrbOddsInformationRewardTileView::SetupHeader(const RewardPackRewardDropRates& pack) {
  RewardPackImage->SetSprite(Icons->GetAsset(pack.AssetId));
  RewardPackNameLabel->SetText(pack.Name);
}

void OrbOddsInformationView::SetupView(const RewardPackDropRatesList& packs) {
  for (const auto& each : packs) {
    // A list of one, so that three packs give three items.
    auto& item = CreateDropRatesItemView({each}, false);
    if (auto* tile = dynamic_cast<OrbOddsInformationRewardTileView*>(&item)) tile->SetupHeader(*each);
  }
  SetupScrollView(0);
}

}  // namespace qs::rewards
