/*
 * Sends a caught error to the monitoring together with its context. The attributes are collected
 * first, the numbered extra data is added to them, and the finished object is then moved into the
 * funnel service, which also supplied the interaction data. A failure in that last call ends in a
 * warning line.
 */
#include "client/core/monitoring/handled_exception.h"

#include "base/enum_name.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/core/monitoring/impl/context_log.h"
#include "client/core/monitoring/new_relic_constants.h"
#include "client/core/monitoring/new_relic_funnel_service.h"

namespace qs::monitoring {

void HandledExceptionExtension::RecordHandledException(INewRelicFunnelService& funnelService,
                                                       std::exception_ptr exception, const std::string& source,
                                                       errors::ErrorSeverity severity, const std::string& uid,
                                                       const std::vector<std::string>& exceptionData) {
  // ContextLog puts the newest lines first, so cutting the text at this limit loses the oldest
  // ones.
  constexpr std::size_t kMaxContextUnits = 4095;
  using Names = NewRelicConstants;
  JsonObject attributes{{Names::SourceAttribute, source},
                        {Names::SeverityAttribute, EnumName(severity)},
                        {Names::ContextLogAttribute, TruncateUtf16(ContextLog(), kMaxContextUnits)},
                        {Names::UidAttribute, uid},
                        {Names::LastUserInteraction, funnelService.LastUserInteraction()},
                        {Names::InteractionHistory, funnelService.InteractionHistory()},
                        {Names::LoyaltyProgram, funnelService.LoyaltyProgram()}};
  // The index becomes part of the attribute name, so two entries are stored under the names for 0
  // and 1 and do not overwrite each other.
  for (std::size_t i = 0; i < exceptionData.size(); ++i) {
    attributes[Format(Names::ExceptionDataAttribute, i)] = exceptionData[i];
  }
  try {
    funnelService.RecordHandledException(std::move(exception), std::move(attributes));
  } catch (const Exception& failure) {
    // Log only a warning: an error line would be reported and end up here again.
    Log::Warn(nullptr, "The monitoring was not told of the error {0}: {1}", uid, failure.Message());
  }
}

}  // namespace qs::monitoring
