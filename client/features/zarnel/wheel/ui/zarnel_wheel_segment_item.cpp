/*
 * Puts the view that matches a prize into its segment, and for coin prizes adds a picture chosen
 * by the rank of the amount.
 */
#include "client/features/zarnel/wheel/ui/zarnel_wheel_segment_item.h"

#include <algorithm>

#include "client/features/rewards/item_views/reward_view_provider.h"

namespace qs::zarnel {

const TemplateRef<GameObject>* ValueRewardIconConfig::GetIconTemplate(std::size_t index) const {
  // Ranks past the end fall back to the last picture: with 3 pictures, rank 5 gives index 2. The
  // empty case is handled first, because size() - 1 would wrap around.
  return Icons.empty() ? nullptr : &Icons[std::min(index, Icons.size() - 1)];
}

void ZarnelWheelSegmentItem::Configure(const std::shared_ptr<rewards::IReward>& reward,
                                       const rewards::RewardViewProvider& views, const TemplateRef<GameObject>* icon) {
  rewards::IRewardView* const view = views.GetRewardInstance(reward, Owner());
  if (!view) return;
  view->Configure(reward, nullptr);
  const auto* currency = dynamic_cast<rewards::CurrencyRewardView*>(view);
  if (icon && currency && currency->IconSlotTransform) icon->Create(&currency->IconSlotTransform->Owner());
}

}  // namespace qs::zarnel
