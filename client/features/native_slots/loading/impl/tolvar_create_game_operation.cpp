/*
 * Creates a game in the engine and turns the engine's events into one task. Start subscribes,
 * calls CreateGame and then looks once per frame at what the handlers have stored, first for the
 * end of loading and then for the end of a recovery. Listeners follow the recovery through
 * RecoveryStarted and RecoveryFinished.
 */
#include "client/features/native_slots/loading/impl/tolvar_create_game_operation.h"

#include <utility>

#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "client/features/native_slots/loading/impl/tolvar_analytics_service.h"
#include "client/features/native_slots/loading/impl/tolvar_loading_exception.h"
#include "client/features/slots/player/game_loader.h"
#include "engine/waits.h"

namespace qs::native_slots {

using slots::RecoveryResult;

TolvarCreateGameOperation::TolvarCreateGameOperation(std::shared_ptr<ITolvarMethods> methods,
                                                     std::shared_ptr<ITolvarEvents> events,
                                                     TolvarConfiguration configuration,
                                                     TolvarAnalyticsService& analytics)
    : _methods(std::move(methods)),
      _events(std::move(events)),
      _configuration(std::move(configuration)),
      _analytics(analytics) {}

Task<> TolvarCreateGameOperation::Start(ProgressSink progress, CancellationToken cancellation) {
  _progress = std::move(progress);
  // The subscriptions come before CreateGame, so that an event raised during that call is not
  // lost. The progress sink is set even earlier, because OnLoading uses it.
  _events->Loaded += {this, &TolvarCreateGameOperation::OnLoaded};
  _events->RecoveryStatusChanged += {this, &TolvarCreateGameOperation::OnRecoveryStatusChanged};
  _events->LoadingProgress += {this, &TolvarCreateGameOperation::OnLoading};

  _methods->CreateGame(_configuration);  // the engine reports success or failure later
  for (;;) {
    // Checked before _loaded, so that a cancellation seen in the same frame as the end of loading
    // still destroys the game.
    if (cancellation.IsCancelled()) {
      _methods->DestroyGame();
      throw OperationCancelledException();
    }
    if (_loaded) break;
    co_await NextFrame();
  }
  if (!_loaded->Success) throw TolvarLoadingException("The slot engine could not load the game");

  // The game can be loaded while a round is still being recovered. If no recovery has begun, the
  // flag is false and the condition already holds.
  co_await WaitUntil([this] { return !_recoveryInProgress; }, cancellation);
  _analytics.LogGameLoaded();
}

void TolvarCreateGameOperation::OnRecoveryStatusChanged(const RecoveryStatusPayload* payload) {
  const RecoveryStatus status = Required(payload).Status;
  // This status neither starts nor ends a recovery, and it is not logged.
  if (status == RecoveryStatus::RecoveryPoint) return;

  // The exchange returns the old value, so RecoveryStarted is raised for the first status even if
  // that is already Completed, and not again for the next one.
  if (!std::exchange(_recoveryInProgress, true)) RecoveryStarted();
  if (status == RecoveryStatus::Completed) {
    _methods->RecoverySaved();
    FinishRecovery(RecoveryResult::GetSuccessfulResult());
  } else if (status != RecoveryStatus::Started) {
    FinishRecovery(RecoveryResult::GetFailedResult(
        std::make_exception_ptr(TolvarRecoveryException("The slot engine could not recover the round"))));
  }
  _analytics.LogRecoveryStatus(status);
}

// Ends the recovery before it tells the listeners, so that one that fails does not leave the load waiting.
void TolvarCreateGameOperation::FinishRecovery(const RecoveryResult& result) {
  _recoveryInProgress = false;
  // After this, a later status can neither start another recovery nor report a second result.
  _events->RecoveryStatusChanged -= {this, &TolvarCreateGameOperation::OnRecoveryStatusChanged};
  RecoveryFinished(result);
}

}  // namespace qs::native_slots
