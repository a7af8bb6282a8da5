/*
 * Plays the badge animation on the orbs button when the rewards of a completed constellation are
 * claimed. The presenter hears of the claim and the view switches the badge on, which goes off
 * again when its animation ends.
 */
#include "client/features/starscapes/shop/ui/starscapes_uncollected_orbs_top_bar.h"

#include "client/core/utils/screen/rect_transform_extensions.h"
#include "client/features/starscapes/models/starscapes_complete_constellation_model.h"
#include "engine/scene/game_object.h"

namespace qs::starscapes {

void StarscapesUncollectedOrbsTopBarView::Initialize() {
  UncollectedOrbsTopBarView::Initialize();
  _uncollectedRewardWidget->AnimationFinished += {this, [this] { _uncollectedRewardWidget->Owner().SetActive(false); }};
}

// The widget's animator has to start before it can take the trigger.
void StarscapesUncollectedOrbsTopBarView::ShowUncollectedRewardsWidgetAnimation() {
  _uncollectedRewardWidget->Owner().SetActive(true);
  // The count is read when the callback runs, not when the rewards are claimed.
  StartRoutine(utils::RectTransformExtensions::ExecuteAfterFrameEnds(
      {this, [this] { _uncollectedRewardWidget->UpdateUncollectedRewards(RewardsCount()); }}));
}

void StarscapesUncollectedOrbsTopBarPresenter::Initialize() {
  UncollectedOrbsTopBarPresenter::Initialize();
  _completion.CompleteConstellationRewardsClaimed +=
      {this, &StarscapesUncollectedOrbsTopBarPresenter::OnRewardsClaimed};
}

void StarscapesUncollectedOrbsTopBarPresenter::OnRewardsClaimed() {
  // The cast isn't checked at run time, so this presenter must be paired with this view.
  static_cast<StarscapesUncollectedOrbsTopBarView&>(View()).ShowUncollectedRewardsWidgetAnimation();
}

}  // namespace qs::starscapes
