#pragma once

#include <memory>

#include "client/features/rewards/reward_packs_payload.h"

namespace qs::rewards {

// Shows the player the opening of reward packs.
class IShowRewardPackRevealCommand {
 public:
  virtual ~IShowRewardPackRevealCommand() = default;
  virtual void Execute(std::shared_ptr<IRewardPacksPayload> payload, bool openOnPopupsUpper) = 0;
};

}  // namespace qs::rewards
