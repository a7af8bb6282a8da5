/*
 * Declares a service that is driven by messages alone: it offers no interface to call, and
 * Initialize subscribes it to the data router.
 */
#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"

namespace qs::network {
class IDataRouterService;
}

namespace qs::rewards {

// The header only holds references to the models; the source file that calls them includes the
// full types.
class IAllocatedItemsModel;
class IUncollectedRewardsModel;

// Fetches what the player was given for something that happened in play.
class ActionTriggerService final : public Model {
 public:
  using Interfaces = TypeList<>;

  // No action is noticed before this has run.
  void Initialize() override;

 private:
  void OnActionTriggered(const std::shared_ptr<api::shared::IEventActionTriggered>& message);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  IAllocatedItemsModel& _allocatedItems = Inject<IAllocatedItemsModel>();
  IUncollectedRewardsModel& _uncollectedRewards = Inject<IUncollectedRewardsModel>();
};

}  // namespace qs::rewards
