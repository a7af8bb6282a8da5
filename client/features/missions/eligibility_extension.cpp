/*
 * Finds the wager condition of an objective and compares numbers with requirements. The bet check
 * and the daily minimum both go through GetWagerRequirement, and neither treats a null result as
 * an error: the first lets the bet pass, the second returns 0. The two MeetsRequirement overloads
 * apply the same kind of comparison, one to an enum and the other to operator text, and both
 * answer false for an operator they don't list.
 */
#include "client/features/missions/eligibility_extension.h"

#include "api/shared/records.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_model.h"

namespace qs::missions {

std::shared_ptr<api::shared::IThresholdRequirement> EligibilityExtension::GetWagerRequirement(
    const std::shared_ptr<const Objective>& objective) {
  if (!objective) return nullptr;
  for (const auto& condition : objective->Conditions) {
    if (!condition || condition->Type != api::shared::RequirementType::Wager) continue;
    // A condition that is marked as a wager but has another class fails the cast, and the search
    // goes on.
    if (auto wager = std::dynamic_pointer_cast<api::shared::IThresholdRequirement>(condition)) return wager;
  }
  return nullptr;
}

std::int64_t EligibilityExtension::GetDailyMissionMinBet(const IMissionsModel& missions, int gameId) {
  for (const auto& mission : missions.DailyMissions()) {
    if (!MissionExtension::IsValidForGameId(mission, gameId)) continue;
    const auto wager = GetWagerRequirement(MissionExtensions::GetCurrentObjective(mission));
    // The first mission valid for the game decides, even if it has no wager condition, so later
    // missions are not looked at.
    return wager ? wager->Threshold : 0;
  }
  return 0;
}

bool EligibilityExtension::DoesQualifyForBet(const std::shared_ptr<const Objective>& objective,
                                             std::int64_t betAmount) {
  const auto wager = GetWagerRequirement(objective);
  return !wager || MeetsRequirement(*wager, betAmount);
}

bool EligibilityExtension::MeetsRequirement(api::shared::IThresholdRequirement& requirement, std::int64_t value) {
  using enum api::shared::RelationalOperator;
  switch (requirement.RelationalOperator) {
    case GreaterThanOrEqual:
      return value >= requirement.Threshold;
    case LessThanOrEqual:
      return value <= requirement.Threshold;
    case GreaterThan:
      return value > requirement.Threshold;
    case LessThan:
      return value < requirement.Threshold;
    case Equal:
      return value == requirement.Threshold;
    case NotEqual:
      return value != requirement.Threshold;
    case Between:
      // Both ends belong to the range: with 100 and 500, the values 100 and 500 pass and 501
      // fails.
      return requirement.Threshold <= value && value <= requirement.Threshold2;
    default:
      return false;
  }
}

bool EligibilityExtension::MeetsRequirement(const jackpots::JackpotRequirementAdapter& requirement, int value) {
  const std::string& comparison = requirement.RelationalOperator;
  if (comparison == ">=") return value >= requirement.TierId;
  if (comparison == "<=") return value <= requirement.TierId;
  if (comparison == ">") return value > requirement.TierId;
  if (comparison == "<") return value < requirement.TierId;
  if (comparison == "==") return value == requirement.TierId;
  if (comparison == "!=") return value != requirement.TierId;
  return false;
}

}  // namespace qs::missions
