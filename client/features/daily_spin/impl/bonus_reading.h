#pragma once

#include <memory>

#include "api/bonuses/records.h"
#include "base/time.h"

namespace qs::errors {
class IErrorReporter;
}

namespace qs::daily_spin {

class IDailySupremeSpinAnalyticsModel;

// What the daily wheel's two bonuses have in common.

// The wait that the backend has announced, with some time for its clock. Not positive if there is none.
TimeSpan CooldownOf(const api::bonuses::ScheduledBonus& bonus);

// The first collected bonus of this kind. Null if the response does not contain one.
template <class T>
std::shared_ptr<T> FindCollected(const std::shared_ptr<api::bonuses::IBonusesCollectResponse>& response) {
  if (!response || !response->Bonuses) return nullptr;
  for (const auto& each : *response->Bonuses) {
    if (auto found = std::dynamic_pointer_cast<T>(each)) return found;
  }
  return nullptr;
}

// Tells the monitoring and the event log, not the player.
void ReportIncorrectBonus(const api::bonuses::Bonus& bonus, errors::IErrorReporter& errorReporter,
                          IDailySupremeSpinAnalyticsModel& analytics);

}  // namespace qs::daily_spin
