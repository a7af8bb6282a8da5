#pragma once

#include "base/time.h"

namespace qs::api::bonuses {
struct Bonus;
struct ScheduledBonus;
}  // namespace qs::api::bonuses
namespace qs::errors {
class IErrorReporter;
}

namespace qs::daily_spin {

class IDailySupremeSpinAnalyticsModel;

// What the daily wheel's two bonuses have in common.

// The wait that the backend has announced, with some time for its clock. Not positive if there is none.
TimeSpan CooldownOf(const api::bonuses::ScheduledBonus& bonus);

// Tells the monitoring and the event log, not the player.
void ReportIncorrectBonus(const api::bonuses::Bonus& bonus, errors::IErrorReporter& errorReporter,
                          IDailySupremeSpinAnalyticsModel& analytics);

}  // namespace qs::daily_spin
