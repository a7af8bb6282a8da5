#pragma once

#include <memory>

#include "base/callback.h"
#include "client/features/rewards/packs/reward_packs_payload.h"

namespace qs::rewards {

struct RewardPackRevealOptions {
  bool OpenOnPopupsUpper = false;  // above the current popup, which stays open; otherwise it is replaced
  bool ShouldOpenCollectablesHomeAfterReveal = false;
  bool ShouldHideCollectablesButton = false;
  bool MaxRewardPacksFlow = false;               // shows all packs as one orb
  Action OnRewardPackRevealCompleted = nullptr;  // called when the player collects
};

// Lets the player open reward packs, and then flies their contents to the counters. The backend must have paid them
// already. The reveal opens once no other rewards are flying; the caller may be destroyed meanwhile.
//
//   _reveal.Execute(result.Payload, {.OpenOnPopupsUpper = true});
class IShowRewardPackRevealCommand {
 public:
  virtual ~IShowRewardPackRevealCommand() = default;

  // Returns false if nothing opens: there is no pack, or no reward in the packs that the player can still use.
  virtual bool Execute(std::shared_ptr<const RewardPacksPayload> payload, RewardPackRevealOptions options = {}) = 0;
};

}  // namespace qs::rewards
