/*
 * Starts a game and turns its later reports into one awaited result. The handlers store what the
 * game reports, and the loop in Start looks at it once per frame, so errors of the load are thrown
 * from Start and not inside an event. Recovery runs beside this: its outcome goes out through the
 * public events, and a fatal error during it gives the game some more time to load before Start
 * fails.
 */
#include "client/features/script_slots/loading/impl/pellacor_create_game_operation.h"

#include <utility>

#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/script_slots/connection/pellacor_analytics_service.h"
#include "client/features/script_slots/loading/impl/pellacor_loading_exception.h"
#include "client/features/slots/player/game_loader.h"
#include "engine/waits.h"

namespace qs::script_slots {

using slots::RecoveryResult;

namespace {

constexpr double kSecondsToLoadAfterFailedRecovery = 10;

}  // namespace

PellacorCreateGameOperation::PellacorCreateGameOperation(PellacorGameConfiguration configuration,
                                                         std::shared_ptr<IPellacorMethods> methods,
                                                         std::shared_ptr<IPellacorEvents> events,
                                                         IPellacorAnalyticsService& analytics)
    : _configuration(std::move(configuration)),
      _methods(std::move(methods)),
      _events(std::move(events)),
      _analytics(analytics) {}

Task<> PellacorCreateGameOperation::Start(ProgressSink progress, CancellationToken cancellation) {
  // The handlers must be attached before CreateGame, or an early report could be missed and the
  // loop below would wait for it forever.
  _events->Loaded += {this, &PellacorCreateGameOperation::OnLoaded};
  _events->Error += {this, &PellacorCreateGameOperation::OnError};
  _events->RecoveryEnded += {this, &PellacorCreateGameOperation::OnRecoveryEnded};
  _events->RecoveryStarted += {this, &PellacorCreateGameOperation::OnRecoveryStarted};
  // Divides by 100 because the sink's full value is 1.
  _events->LoadingProgress +=
      {this, [progress](const LoadingProgressPayload& loading) { progress(loading.Progress / 100); }};

  // A cancellation up to here needs no cleanup, as no game has been created yet.
  co_await EndOfFrame(cancellation);
  _methods->CreateGame(_configuration);  // the game reports success or failure later
  do {
    // Waits without the token on purpose: a cancelled wait would throw here and skip DestroyGame
    // below.
    co_await NextFrame();
    if (cancellation.IsCancelled()) {
      _methods->DestroyGame();
      throw OperationCancelledException();
    }
    // Checked before the loop condition, so a stored failure wins even if the game has reported in
    // the same frame that it loaded.
    if (_failure) std::rethrow_exception(_failure);
  } while (!_loaded);
  if (!_loaded->Success) throw PellacorLoadingException(PellacorErrorCodes::General, "Unable to load the game.");
  _analytics.LogGameLoaded();
  co_await EndOfFrame();
}

void PellacorCreateGameOperation::OnLoaded(const LoadedPayload& loaded) {
  _loaded = loaded;
  // Set for an unsuccessful report too, since loading is over either way. From now on OnError and
  // FailUnlessLoaded leave _failure alone.
  _isLoading = false;
}

// Errors that are not fatal are ignored. A fatal one ends the load at once, except during a
// recovery, where the failed recovery is reported immediately and the load fails only if it is not
// over in time. After loading, and outside a recovery, it has no effect here.
void PellacorCreateGameOperation::OnError(const ErrorPayload& error) {
  if (!error.IsFatal) return;
  const auto failure = std::make_exception_ptr(PellacorLoadingException(error.Code, error.Message));
  if (_isRecovering) {
    Spawn(FailUnlessLoaded(failure));
    ReportFailedRecovery();
  } else if (_isLoading) {
    _failure = failure;
  }
}

// A game can load although its recovery has failed. But if its page is lost, it never reports that it has loaded, and
// the player could not leave the loading screen.
Task<> PellacorCreateGameOperation::FailUnlessLoaded(std::exception_ptr failure) {
  co_await Delay(TimeSpan::FromSeconds(kSecondsToLoadAfterFailedRecovery));
  // If the game reports after 6 seconds, _isLoading is false when the 10 seconds are up and the
  // failure is dropped. Otherwise the loop in Start throws it at its next check.
  if (_isLoading) _failure = failure;
}

void PellacorCreateGameOperation::OnRecoveryStarted() {
  _analytics.LogRecoveryStarted();
  _isRecovering = true;
  RecoveryStarted();
}

void PellacorCreateGameOperation::OnRecoveryEnded(const RecoveryEndedPayload& recovery) {
  // Cleared first, so that a fatal error after this point counts against the load and no longer
  // against the recovery.
  _isRecovering = false;
  _analytics.LogRecoveryEnded(recovery.Success);
  recovery.Success ? RecoveryFinished(RecoveryResult::GetSuccessfulResult()) : ReportFailedRecovery();
}

void PellacorCreateGameOperation::ReportFailedRecovery() {
  RecoveryFinished(RecoveryResult::GetFailedResult(
      std::make_exception_ptr(PellacorRecoveryException(PellacorErrorCodes::General, "Unable to recover the game."))));
}

}  // namespace qs::script_slots
