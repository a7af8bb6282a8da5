#pragma once

#include <memory>

#include "api/reward_tower/forward.h"
#include "api/shared/forward.h"
#include "api/trade/forward.h"
#include "base/time.h"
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

  // Throws InvalidOperationException if the set lacks its start or its end.
  static JackpotTowerStatus GetStatus(const std::shared_ptr<api::reward_tower::IUserInfo>& userInfo,
                                      const std::shared_ptr<api::reward_tower::ITowerSetInfo>& towerSetInfo,
                                      DateTime now);
  // Whether the lobby's button shows its attention mark.
  static bool CheckForIndicator(const std::shared_ptr<api::reward_tower::IUserInfo>& userInfo,
                                const std::shared_ptr<api::reward_tower::ITowerSetInfoReplayLimit>& replayLimit);
  // The keys that a pick has brought, or null.
  static std::shared_ptr<api::shared::ICurrencyAward> GetAdditionalJackpotTowerCurrencyReward(
      api::reward_tower::ISelectDoorResponse& answer);
  // Whether the cost is one in keys, of any tower.
  static bool IsJackpotTowerCurrencyCost(api::trade::ITradeCost& cost);
};

}  // namespace qs::jackpot_tower
