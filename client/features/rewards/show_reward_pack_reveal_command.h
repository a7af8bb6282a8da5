#pragma once

#include <memory>

#include "client/features/rewards/reward_packs_payload.h"

namespace qs::rewards {

// Opens reward packs before the player's eyes.
class IShowRewardPackRevealCommand {
 public:
  virtual ~IShowRewardPackRevealCommand() = default;
  virtual void Execute(std::shared_ptr<IRewardPacksPayload> payload, bool openOnPopupsUpper) = 0;
};

}  // namespace qs::rewards
