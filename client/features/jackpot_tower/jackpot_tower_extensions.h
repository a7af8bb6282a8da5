#pragma once

#include "client/features/jackpot_tower/jackpot_tower_model.h"

namespace qs::jackpot_tower {

struct JackpotTowerExtensions {
  // True while an event is live and its data has arrived.
  static constexpr bool ShouldShowJackpotTowerFeature(JackpotTowerStatus status) {
    return status >= JackpotTowerStatus::FreeAccessAvailable && status <= JackpotTowerStatus::ReplayLimitReached;
  }
  // Whether an offer may lead to the tower.
  static constexpr bool ShouldShowJackpotTowerCrm(JackpotTowerStatus status) {
    return ShouldShowJackpotTowerFeature(status) || status == JackpotTowerStatus::InitializationInProgress;
  }
};

}  // namespace qs::jackpot_tower
