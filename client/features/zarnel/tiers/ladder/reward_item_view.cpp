/*
 * Switches a ladder entry between its locked and unlocked icons, writes the points it needs and
 * plays its animations.
 */
#include "client/features/zarnel/tiers/ladder/reward_item_view.h"

#include "client/core/utils/currency_format_util.h"

namespace qs::zarnel {

void RewardItemView::SetIsUnlocked(bool isUnlocked) {
  ReadyToCollectIcon->Owner().SetActive(isUnlocked);
  LockedIcon->Owner().SetActive(!isUnlocked);
}

void RewardItemView::SetRequiredPoints(std::int64_t points) {
  AmountZarnelUnlockLabel->SetText(
      utils::CurrencyFormatUtil::Format(points, effects::CollectionItemType::Zarnel, true, false));
}

void RewardItemView::Play(AnimatorHash trigger) {
  // Enabled first, so that the animator is running when the trigger arrives.
  Animator->SetEnabled(true);
  Animator->SetTrigger(trigger);
}

}  // namespace qs::zarnel
