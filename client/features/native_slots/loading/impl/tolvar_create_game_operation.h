/*
 * Declares the operation and the state that Start shares with its event handlers. The handlers
 * record what the engine reports, and Start reads it between frames. An object serves one Start,
 * since _loaded is not reset.
 */
#pragma once

#include <memory>
#include <optional>

#include "base/cancellation.h"
#include "base/event.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/features/native_slots/bridge/tolvar_events.h"
#include "client/features/native_slots/loading/tolvar_configuration.h"

namespace qs::slots {
struct RecoveryResult;
}

namespace qs::native_slots {

class ITolvarMethods;
class TolvarAnalyticsService;

// Lets the engine create a game. It waits until the game has loaded and an interrupted round is recovered.
class TolvarCreateGameOperation final : public Object {
 public:
  TolvarCreateGameOperation(std::shared_ptr<ITolvarMethods> methods, std::shared_ptr<ITolvarEvents> events,
                            TolvarConfiguration configuration, TolvarAnalyticsService& analytics);

  // Listeners should be added before Start, since the engine may report a recovery as soon as it
  // creates the game.
  Event<> RecoveryStarted;
  Event<const slots::RecoveryResult&> RecoveryFinished;

  Task<> Start(ProgressSink progress, CancellationToken cancellation);

 private:
  void OnLoaded(const LoadedPayload* payload) { _loaded = Required(payload); }
  // The engine counts to 100, whereas the sink counts to 1.
  void OnLoading(const LoadingProgressPayload* payload) { _progress(Required(payload).Progress / 100); }
  void OnRecoveryStatusChanged(const RecoveryStatusPayload* payload);
  void FinishRecovery(const slots::RecoveryResult& result);

  const std::shared_ptr<ITolvarMethods> _methods;
  const std::shared_ptr<ITolvarEvents> _events;
  const TolvarConfiguration _configuration;
  TolvarAnalyticsService& _analytics;
  ProgressSink _progress;
  // True from the first status of a recovery until FinishRecovery; Start does not complete while
  // it is set.
  bool _recoveryInProgress = false;
  // Empty until the engine reports the end of loading, whether that succeeded or failed.
  std::optional<LoadedPayload> _loaded;
};

}  // namespace qs::native_slots
