/*
 * Chooses the starting bet from the base class's suggestion and, for a game opened from the
 * mission view, the minimum of the daily mission.
 */
#include "client/features/slots/session/impl/quellstar_bet_configuration_factory.h"

#include <algorithm>

#include "api/games_play/records.h"
#include "client/features/missions/eligibility_extension.h"

namespace qs::slots {

std::int64_t QuellstarBetConfigurationFactory::GetAutoBet(api::games_play::ILoadGameResponse& response,
                                                          const IBetConfiguration& betConfiguration) const {
  const std::int64_t suggested = BetConfigurationFactory::GetAutoBet(response, betConfiguration);
  if (!IsLoadingFromMissionView) return suggested;
  // The mission can only raise the bet: a minimum of 500 turns 200 into 500 but leaves 800.
  return std::max(missions::EligibilityExtension::GetDailyMissionMinBet(_missionsModel, response.GameId), suggested);
}

}  // namespace qs::slots
