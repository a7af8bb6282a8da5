#pragma once

#include "base/callback.h"
#include "base/cancellation.h"
#include "client/features/rewards/reward_types.h"
#include "engine/math.h"

namespace qs::rewards {

// Shows the player rewards that were just earned outside the screens for uncollected rewards, such as by a purchase.
class ISynchroniseAndRevealRewardsCommand {
 public:
  virtual ~ISynchroniseAndRevealRewardsCommand() = default;

  // Flies the rewards to their counters, except packs. `onComplete` is called when they have landed, after 5 seconds,
  // or on cancellation.
  virtual void Execute(RewardSeq rewards, Vector3 buttonPosition, CancellationToken token,
                       Action onComplete = nullptr) = 0;

  // The same. If there are packs among the rewards, it then collects the source's uncollected rewards from the backend
  // and reveals their packs. If that yields none, it calls `onNothingToReveal`, not `onRewardPackRevealStarted`.
  virtual void Execute(RewardSeq rewards, Vector3 buttonPosition, RewardSourceType source, CancellationToken token,
                       bool revealOrbsInPopupsUpper, Action onSynchroniseComplete = nullptr,
                       Action onRewardPackRevealStarted = nullptr, Action onNothingToReveal = nullptr) = 0;
};

}  // namespace qs::rewards
