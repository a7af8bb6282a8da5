#pragma once

#include "base/container.h"
#include "client/features/missions/mission_rewards_handler.h"

namespace qs::app {
class IServerTimeProvider;
}

namespace qs::zarnel {

class IZarnelStrikesModel;

// Offers what the player has not collected from the strikes of earlier days.
class ZarnelStrikesDailyRewardsCollectionHandler final : public missions::MissionRewardsHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IZarnelStrikesModel& _strikes = Inject<IZarnelStrikesModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
};

}  // namespace qs::zarnel
