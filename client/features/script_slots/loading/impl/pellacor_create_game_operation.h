/*
 * Declares the operation behind a single game load. Its flags and stored reports are never reset,
 * so every load needs a new object. Listeners should attach to the recovery events before calling
 * Start, because a recovery can begin while Start is still waiting.
 */
#pragma once

#include <exception>
#include <memory>
#include <optional>

#include "base/cancellation.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/loading/pellacor_game_configuration.h"

namespace qs::slots {
struct RecoveryResult;
}

namespace qs::script_slots {

class IPellacorAnalyticsService;
class IPellacorMethods;

// Creates a game and waits until it has loaded. It reports the recovery of an interrupted round, which may end later.
class PellacorCreateGameOperation final : public Object {
 public:
  PellacorCreateGameOperation(PellacorGameConfiguration configuration, std::shared_ptr<IPellacorMethods> methods,
                              std::shared_ptr<IPellacorEvents> events, IPellacorAnalyticsService& analytics);

  Event<> RecoveryStarted;
  // Also raised with a failed result when a fatal error arrives in the middle of a recovery.
  Event<const slots::RecoveryResult&> RecoveryFinished;

  Task<> Start(ProgressSink progress, CancellationToken cancellation);

 private:
  void OnLoaded(const LoadedPayload& loaded);
  void OnError(const ErrorPayload& error);
  Task<> FailUnlessLoaded(std::exception_ptr failure);
  void OnRecoveryStarted();
  void OnRecoveryEnded(const RecoveryEndedPayload& recovery);
  void ReportFailedRecovery();

  const PellacorGameConfiguration _configuration;
  const std::shared_ptr<IPellacorMethods> _methods;
  const std::shared_ptr<IPellacorEvents> _events;
  IPellacorAnalyticsService& _analytics;

  // True until the game reports the end of loading, whether it succeeded or not.
  bool _isLoading = true;
  bool _isRecovering = false;
  // Empty until the game has reported, which is what keeps Start waiting.
  std::optional<LoadedPayload> _loaded;
  // Null while nothing has gone wrong. Start rethrows it at its next check.
  std::exception_ptr _failure;
};

}  // namespace qs::script_slots
