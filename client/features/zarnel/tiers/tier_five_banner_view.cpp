/*
 * Passes a click on the banner's button on as the banner's own event, and shows or hides the
 * banner's whole game object.
 */
#include "client/features/zarnel/tiers/tier_five_banner_view.h"

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::zarnel::TierFiveBannerView>;

namespace qs::zarnel {

void TierFiveBannerView::OnCreated() {
  LeaderboardButton->Clicked += {this, [this] { LeaderboardButtonClicked(); }};
}

void TierFiveBannerView::Configure(bool isActive) { Owner().SetActive(isActive); }

}  // namespace qs::zarnel
