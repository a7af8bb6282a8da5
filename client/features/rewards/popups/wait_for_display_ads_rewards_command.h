#pragma once

namespace qs::rewards {

// Waits for the rewards of an ad that was just watched, and offers them to the player. The backend may grant them late.
class IWaitForDisplayAdsRewardsCommand {
 public:
  virtual ~IWaitForDisplayAdsRewardsCommand() = default;
  // Returns at once. Ends the wait that this command began before.
  virtual void Execute() = 0;
};

}  // namespace qs::rewards
