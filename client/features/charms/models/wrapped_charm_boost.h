#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "api/charms/forward.h"
#include "api/shared/forward.h"
#include "base/time.h"

namespace qs::charms {

enum class WrappedCharmBoostType {
  UNKNOWN,
  FREE_SPINS,
  BET_MULTIPLIER,
  WIN_MULTIPLIER,
  JACKPOT_MULTIPLIER,
  SPIN_TO_WIN_MULTIPLIER,
  ZERO_MULTIPLIER,
  REWARDS_MULTIPLIER,
  INSTANT_REWARD_PACK
};

// What a fully charged charm does for the player. The backend describes it as a boost, or as a reward that the charm
// grants: free spins, a multiplier of rewards, or a pack.
struct WrappedCharmBoost {
  // The boost counts if there is one, otherwise the reward. Returns null if neither says what the charm does.
  static std::shared_ptr<const WrappedCharmBoost> Of(const std::shared_ptr<api::charms::ICharmBoost>& boost,
                                                     const std::shared_ptr<api::shared::IReward>& chargedReward);

  bool IsRunning(DateTime now) const { return ExpireTime && *ExpireTime > now; }

  WrappedCharmBoostType Type = WrappedCharmBoostType::UNKNOWN;
  std::string Description;
  std::string ShortDescription;
  std::optional<std::int64_t> SecondsToExpire;
  std::optional<DateTime> ExpireTime;  // absent if the boost only begins when the charm is charged, or has no duration
  std::string ItemName;                // the internal name of the allocated item, if the boost grants one
};

}  // namespace qs::charms
