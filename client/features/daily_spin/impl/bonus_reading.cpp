/*
 * Turns the announced wait of a bonus into a time span and reports a bonus whose configuration
 * can't be used.
 */
#include "client/features/daily_spin/impl/bonus_reading.h"

#include "base/exception.h"
#include "base/format.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/daily_spin/daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"

namespace qs::daily_spin {

TimeSpan CooldownOf(const api::bonuses::ScheduledBonus& bonus) {
  std::int64_t seconds = bonus.TimeLeft.value_or(0);
  // Only a real wait is extended: 60 seconds become 65, while a missing value counts as 0 and gets
  // no extra time, so a bonus that is due stays due.
  if (seconds > 0) seconds += IDailySupremeSpinModel::ServerCooldownDelaySeconds;
  return TimeSpan(seconds * TimeSpan::kTicksPerSecond);
}

void ReportIncorrectBonus(const api::bonuses::Bonus& bonus, errors::IErrorReporter& errorReporter,
                          IDailySupremeSpinAnalyticsModel& analytics) {
  const std::string message = Format(
      "Daily Supreme Spin Error: Bonus of type {0} with Id: {1} is incorrectly configured", bonus.Type, bonus.Id);
  // The exception is not thrown. It is created just to travel with the error, and both carry the
  // same text.
  errorReporter.ReportNewRelicHandledException(
      errors::Error(message, "ERROR_GENERIC_TITLE").CloneWithException(std::make_exception_ptr(Exception(message))),
      errors::ErrorSeverity::Silent);
  analytics.LogDailySpinIncorrectData();
}

}  // namespace qs::daily_spin
