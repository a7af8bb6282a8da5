#include "client/features/jackpots/impl/jackpot_update_service.h"

#include <algorithm>
#include <utility>

#include "base/scope_guard.h"
#include "client/features/jackpots/jackpot_service.h"
#include "client/features/jackpots/jackpots_model.h"
#include "client/features/jackpots/ticker_update_configuration.h"
#include "engine/log/engine_log.h"
#include "engine/waits.h"

namespace qs::jackpots {
namespace {

Task<> CopyOutcome(Task<> task, CompletionSource<> target) {
  try {
    co_await task;
    target.TrySetResult();
  } catch (...) {
    target.TrySetException(std::current_exception());
  }
}

// Waits for a task that others share. The token cancels only this wait.
Task<> Join(Task<> shared, CancellationToken cancellation) {
  const CompletionSource<> wait;
  const CancellationRegistration registration = cancellation.Register([wait] { wait.TrySetCancelled(); });
  Spawn(CopyOutcome(std::move(shared), wait));
  co_await wait.GetTask();
}

}  // namespace

Task<> JackpotUpdateService::Initialise(CancellationToken cancellation) {
  if (_model.JackpotsReady()) return Task<>::FromResult();
  if (_initialPoll) return Join(_initialPoll->GetTask(), std::move(cancellation));
  const CompletionSource<> source = _initialPoll.emplace();
  Spawn(CopyOutcome(RunInitialPoll(std::move(cancellation)), source));
  return source.GetTask();
}

// Forgets the poll before its callers resume, so that one who retries after a failure sends a new request.
Task<> JackpotUpdateService::RunInitialPoll(CancellationToken cancellation) {
  const ScopeGuard forget([this] { _initialPoll.reset(); });
  co_await _service.UpdateStatuses(cancellation);
}

void JackpotUpdateService::Start(std::optional<int> gameId) {
  _selectedGameId = gameId;
  if (_polling) return WriteToEngineLog(LogKind::Log, "Jackpot Update already in progress");
  KeepPolling(_polling.emplace().Token()).Ignore();
}

void JackpotUpdateService::StopJackpotUpdates() {
  if (auto polling = std::exchange(_polling, std::nullopt)) polling->Cancel();
}

Task<> JackpotUpdateService::KeepPolling(CancellationToken cancellation) {
  while (!cancellation.IsCancelled()) {
    try {
      if (_selectedGameId) {
        co_await _service.UpdateStatuses(*_selectedGameId, cancellation);
      } else {
        co_await _service.UpdateStatuses(cancellation);
      }
    } catch (const OperationCancelledException&) {
      // Not a failure. If this loop was stopped, the delay below ends it.
    } catch (...) {
      WriteToEngineLog(LogKind::Log, FullTextOf(std::current_exception()));
    }
    co_await Delay(std::max(_model.UpdateConfiguration().UpdateInterval(), TimeSpan()), cancellation);
  }
}

}  // namespace qs::jackpots
