#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/bonuses/forward.h"
#include "api/shared/forward.h"
#include "base/container.h"

namespace qs::rewards {
class IShowRewardPackRevealCommand;
}
namespace qs::views {
class IQuellstarOrientationManager;
}

namespace qs::zarnel {

class IOpenZarnelWheelCommand;
class ZarnelWheelBonusModel;

// Lets the player open the orbs that a spin has won, and then leads to the next wheel, if there is one.
class OpenZarnelWheelRetriggerCommand final : public Object {
 public:
  // Returns false, and does nothing, if there is nothing to reveal.
  bool Execute(std::shared_ptr<api::bonuses::IItemConsumeBonus> bonus,
               const std::vector<std::shared_ptr<api::shared::IRewardPackReward>>& orbs, std::string sourceLocation);

 private:
  IOpenZarnelWheelCommand& _openWheel = Inject<IOpenZarnelWheelCommand>();
  ZarnelWheelBonusModel& _bonuses = Inject<ZarnelWheelBonusModel>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  views::IQuellstarOrientationManager& _orientation = Inject<views::IQuellstarOrientationManager>();
};

}  // namespace qs::zarnel
