/*
 * Pushes a reward count, visibility and an enabled flag into the widgets of a top bar button, and
 * passes the button's clicks on as the view's own event. The animator and the count text are
 * optional, so their uses are guarded, while the button is used unchecked.
 */
#include "client/features/rewards/popups/uncollected_orbs_top_bar_view.h"

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::rewards::UncollectedOrbsTopBarView>;

namespace qs::rewards {

void UncollectedOrbsTopBarView::Initialize() {
  OrbsButton->Clicked += {this, [this] { ShowUncollectedRewardsButtonClicked(); }};
}

void UncollectedOrbsTopBarView::SetUncollectedRewardsCount(std::int64_t count) {
  _rewardsCount = static_cast<int>(count);
  if (!Count) return;
  // With the limit at 99, a count of 99 shows "99" and 100 shows "!". The comparison uses the full
  // 64-bit count, not the narrowed copy.
  Count->SetText(count > MaxRewardNumber ? "!" : std::to_string(count));
  if (ButtonAnimator) ButtonAnimator->SetBool("hasUncollectedRewards", count > 0);
}

void UncollectedOrbsTopBarView::SetVisible(bool isVisible) { Owner().SetActive(isVisible); }

void UncollectedOrbsTopBarView::SetButtonEnabled(bool isEnabled) {
  OrbsButton->Interactable = isEnabled;
  if (ButtonAnimator) ButtonAnimator->SetBool("isDisabled", !isEnabled);
}

void UncollectedOrbsTopBarView::PlayAwardAnimation() {
  if (ButtonAnimator) ButtonAnimator->SetTrigger("receivedReward");
}

}  // namespace qs::rewards
