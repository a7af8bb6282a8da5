/*
 * Keeps the strings for error reports in one place: values that say where an error arose, and keys
 * under which its details are attached. The source attribute is not limited to the values here; a
 * payment error, for instance, is reported with "ERROR_PAYMENT_FAILED".
 */
#pragma once

namespace qs::monitoring {

struct NewRelicConstants {
  // Sources of errors
  static constexpr const char* LogErrorSource = "LogError";
  static constexpr const char* LogExceptionSource = "LogException";
  static constexpr const char* VurExceptionSource = "VurException";  // promises and the data router
  static constexpr const char* AsyncTaskExceptionSource = "AsyncTask";
  static constexpr const char* CrmExceptionSource = "CrmException";
  static constexpr const char* TimeManager = "TimeManager";

  // Attributes of handled exceptions
  static constexpr const char* SourceAttribute = "source";
  static constexpr const char* SeverityAttribute = "severity";
  static constexpr const char* ContextLogAttribute = "context_log";
  static constexpr const char* UidAttribute = "uid";
  static constexpr const char* LastUserInteraction = "lastUserInteraction";
  static constexpr const char* InteractionHistory = "interactionHistory";
  static constexpr const char* LoyaltyProgram = "loyaltyProgram";
  // A pattern, not a finished key: {0} has to be replaced first, so that "level" gives
  // "metadata_level".
  static constexpr const char* ExceptionDataAttribute = "metadata_{0}";
};

}  // namespace qs::monitoring
