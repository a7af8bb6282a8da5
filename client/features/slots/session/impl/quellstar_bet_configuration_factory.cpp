#include "client/features/slots/session/impl/quellstar_bet_configuration_factory.h"

#include <algorithm>

#include "api/games_play/records.h"
#include "api/shared/records.h"
#include "client/features/missions/eligibility_extension.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/missions_model.h"

namespace qs::slots {

std::int64_t QuellstarBetConfigurationFactory::GetAutoBet(api::games_play::ILoadGameResponse& response,
                                                          const IBetConfiguration& betConfiguration) const {
  const std::int64_t suggested = BetConfigurationFactory::GetAutoBet(response, betConfiguration);
  return IsLoadingFromMissionView ? std::max(GetDailyMissionMinBet(response.GameId), suggested) : suggested;
}

std::int64_t QuellstarBetConfigurationFactory::GetDailyMissionMinBet(int gameId) const {
  const missions::MissionList& daily = _missionsModel.DailyMissions();
  const auto mission = std::ranges::find_if(
      daily, [&](const auto& each) { return missions::MissionExtension::IsValidForGameId(each, gameId); });
  if (mission == daily.end()) return 0;

  for (const auto& objective : (*mission)->Objectives) {
    using enum missions::MissionObjectiveStatusType;
    if (objective->Status != NotStarted && objective->Status != InProgress) continue;
    const auto wager = missions::EligibilityExtension::GetWagerRequirement(objective);
    return wager ? wager->Threshold : 0;
  }
  return 0;
}

}  // namespace qs::slots
