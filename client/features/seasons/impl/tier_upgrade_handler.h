/*
 * Declares the handler that turns queued tier upgrades into views. The milestone model supplies
 * both the queue and the event that calls OnLastReward; after a view opens, the allocated items
 * are updated.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/rewards/reward.h"
#include "client/features/slots/base_handler.h"

namespace qs::notifications {
class IMilestoneNotificationModel;
}
namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::seasons {

// Shows one tier upgrade at a time.
class TierUpgradeHandler final : public slots::BaseHandler {
 public:
  TierUpgradeHandler();

  bool TryExecuteAction() override;

 private:
  // The parameter has no name because the queue, not this reward, decides what is shown.
  void OnLastReward(std::shared_ptr<rewards::Reward>);

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  notifications::IMilestoneNotificationModel& _milestones = Inject<notifications::IMilestoneNotificationModel>();
  rewards::IAllocatedItemsModel& _allocatedItems = Inject<rewards::IAllocatedItemsModel>();
};

}  // namespace qs::seasons
