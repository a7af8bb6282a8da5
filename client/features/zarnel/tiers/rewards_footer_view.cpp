/*
 * Turns taps on the collect button into an event with the button's position, and shows how many
 * rewards wait. The position is read at the tap, so it is right even if the bar has moved since
 * SetupSubView.
 */
#include "client/features/zarnel/tiers/rewards_footer_view.h"

#include "engine/scene/game_object.h"

namespace qs::zarnel {

void RewardsFooterView::SetupSubView() {
  CollectAllButton->Clicked +=
      {this, [this] { CollectAllRewardsSelected(CollectAllButton->Owner().Rect().Position()); }};
}

void RewardsFooterView::UpdateSubView(int uncollectedRewardsCount) {
  const bool hasRewards = uncollectedRewardsCount > 0;
  CollectAllButton->Interactable = hasRewards;
  Bubble->SetActive(hasRewards);
  AmountLabel->SetText(std::to_string(uncollectedRewardsCount));
}

void RewardsFooterView::DestroySubView() { Destroy(Owner()); }

}  // namespace qs::zarnel
