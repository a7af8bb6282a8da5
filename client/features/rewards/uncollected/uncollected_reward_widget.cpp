/*
 * Shows or hides the badge from two independent inputs, a reward count and a flag, and passes on
 * the end of its animation. Either setter stores its value and then has the visibility worked out
 * afresh from both.
 */
#include "client/features/rewards/uncollected/uncollected_reward_widget.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"
#include "engine/ui/image.h"

namespace qs::rewards {
namespace {

constexpr const char* kAnimationFinished = "AnimationFinished";

// The variable exists only so that this registration runs during static initialization.
[[maybe_unused]] const bool kBeginsHidden =
    FinishSkeleton<UncollectedRewardWidget>([](UncollectedRewardWidget& widget) {
      widget.Badge->Owner().Add<Image>();
      widget.Badge->Owner().SetActive(false);
    });

}  // namespace

void UncollectedRewardWidget::UpdateUncollectedRewards(int count) {
  _uncollectedRewardsCount = count;
  UpdateBadge();
}

void UncollectedRewardWidget::SetShowFrenzyEndBadge(bool isShown) {
  _showsFrenzyEndBadge = isShown;
  UpdateBadge();
}

void UncollectedRewardWidget::UpdateBadge() {
  // Either reason is enough: with a count of 0 the badge stays visible while the flag is set.
  const bool isShown = _uncollectedRewardsCount >= 1 || _showsFrenzyEndBadge;
  Badge->Owner().SetActive(isShown);
  if (isShown) Badge->SetTrigger("ShouldPlayGainAnimation");
}

void UncollectedRewardWidget::OnEnabled() {
  Badge->AddListener(kAnimationFinished, {this, &UncollectedRewardWidget::OnAnimationFinished});
}

void UncollectedRewardWidget::OnDisabled() {
  // The badge may already be gone when the widget is disabled. Removal passes the same name and
  // method as OnEnabled.
  if (Badge) Badge->RemoveListener(kAnimationFinished, {this, &UncollectedRewardWidget::OnAnimationFinished});
}

}  // namespace qs::rewards
