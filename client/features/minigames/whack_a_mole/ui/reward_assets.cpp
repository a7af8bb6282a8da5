/*
 * Looks up the assets of a reward by its type or server name, passing over empty entries, so that
 * the first of several matches wins.
 */
#include "client/features/minigames/whack_a_mole/ui/reward_assets.h"

namespace qs::whack_a_mole {

const RewardAssetData* RewardsAssetsHolder::Find(RewardType type) const {
  for (const auto& each : Rewards) {
    if (each && each->Type == type) return &*each;
  }
  return nullptr;
}

const RewardAssetData* RewardsAssetsHolder::Find(const std::string& serverName) const {
  for (const auto& each : Rewards) {
    if (each && *each->ServerName == serverName) return &*each;
  }
  return nullptr;
}

}  // namespace qs::whack_a_mole
