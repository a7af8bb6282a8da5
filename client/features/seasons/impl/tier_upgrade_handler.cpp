/*
 * Opens the tier-upgrade view for pending upgrades, one per call. The milestone model's
 * LastRewardReceived event also sets the handler going.
 */
#include "client/features/seasons/impl/tier_upgrade_handler.h"

#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {

TierUpgradeHandler::TierUpgradeHandler() {
  _milestones.LastRewardReceived += {this, &TierUpgradeHandler::OnLastReward};
}

bool TierUpgradeHandler::TryExecuteAction() {
  auto& pending = _milestones.PendingTierUpgrades();
  if (pending.empty()) return false;
  // A copy, taken before pop_front destroys the element. The pop acts on the model's queue, so
  // this entry does not come up again.
  const auto tier = pending.front();
  pending.pop_front();
  _viewManager.OpenView(views::ViewDefinitions::TierUpgradeView, {.Payload = views::Payload(tier)});
  _allocatedItems.UpdateAllocatedItems();
  return true;
}

void TierUpgradeHandler::OnLastReward(std::shared_ptr<rewards::Reward>) { ActOrStopAutoSpin(); }

}  // namespace qs::seasons
