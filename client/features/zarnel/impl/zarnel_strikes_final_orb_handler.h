#pragma once

#include "base/container.h"
#include "client/features/missions/mission_rewards_handler.h"

namespace qs::zarnel {

class IZarnelStrikesAsyncRewardsModel;
class IZarnelStrikesModel;

// If the backend pays the final rewards in the background, the handler only informs the player of that.
class ZarnelStrikesFinalOrbHandler final : public missions::MissionRewardsHandler {
 public:
  bool TryExecuteAction() override;

 private:
  Event<>& MissionNews() override;
  bool TryTellOfAsyncRewards();

  IZarnelStrikesModel& _strikes = Inject<IZarnelStrikesModel>();
  IZarnelStrikesAsyncRewardsModel& _asyncRewards = Inject<IZarnelStrikesAsyncRewardsModel>();
};

}  // namespace qs::zarnel
