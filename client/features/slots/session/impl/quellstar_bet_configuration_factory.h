#pragma once

#include "client/features/slots/player/bet_configuration_factory.h"

namespace qs::missions {
class IMissionsModel;
}

namespace qs::slots {

// Raises the suggested starting bet to what the player's daily mission for that game requires.
class QuellstarBetConfigurationFactory final : public BetConfigurationFactory {
 public:
  bool IsLoadingFromMissionView = false;  // set by every opening of a game

 private:
  std::int64_t GetAutoBet(api::games_play::ILoadGameResponse& response,
                          const IBetConfiguration& betConfiguration) const override;

  missions::IMissionsModel& _missionsModel = Inject<missions::IMissionsModel>();
};

}  // namespace qs::slots
