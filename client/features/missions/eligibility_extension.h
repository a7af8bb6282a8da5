#pragma once

#include <cstdint>
#include <memory>

#include "api/shared/forward.h"
#include "client/features/jackpots/jackpot_requirement.h"

namespace qs::missions {

class IMissionsModel;
struct Objective;

// Checks whether a bet or a tier meets a requirement.
struct EligibilityExtension {
  // Returns the objective's bet requirement, or null.
  static std::shared_ptr<api::shared::IThresholdRequirement> GetWagerRequirement(
      const std::shared_ptr<const Objective>& objective);
  // Returns the bet that the first daily mission for the game requires now, or 0.
  static std::int64_t GetDailyMissionMinBet(const IMissionsModel& missions, int gameId);
  static bool DoesQualifyForBet(const std::shared_ptr<const Objective>& objective, std::int64_t betAmount);
  static bool MeetsRequirement(api::shared::IThresholdRequirement& requirement, std::int64_t value);
  static bool MeetsRequirement(const jackpots::JackpotRequirementAdapter& requirement, int value);
};

}  // namespace qs::missions
