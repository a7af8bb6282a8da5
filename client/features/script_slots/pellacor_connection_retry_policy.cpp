/*
 * Gives a game a limited number of attempts to reconnect, each a routine that sits out a delay and
 * then waits for the network. At most one waits at a time, and only StopConnectionRetry restores
 * the count.
 */
#include "client/features/script_slots/pellacor_connection_retry_policy.h"

#include <utility>

#include "client/core/network/network_reachability.h"
#include "client/core/utils/scheduling/routine_runner.h"

namespace qs::script_slots {

bool PellacorConnectionRetryPolicy::StartConnectionRetry(Action reconnect) {
  // With a retry count of 2, the third call in a row returns false and leaves a waiting routine
  // alone.
  if (_attemptsLeft == 0) return false;
  --_attemptsLeft;
  StopWaiting();
  _waiting = _routines.StartRoutine(ReconnectWhenReachable(std::move(reconnect)));
  return true;
}

void PellacorConnectionRetryPolicy::StopConnectionRetry() {
  _attemptsLeft = _retryCount;
  StopWaiting();
}

Routine PellacorConnectionRetryPolicy::ReconnectWhenReachable(Action reconnect) {
  OnWaitingStarted(_connectivity);
  if (_delaySeconds > 0) co_yield Wait::ForSeconds(_delaySeconds);
  while (_connectivity.NetworkReachableStatus() != network::ReachabilityState::Reachable) co_yield Wait::NextFrame();
  reconnect();
}

void PellacorConnectionRetryPolicy::StopWaiting() {
  // The field is cleared first, so a repeated call does nothing.
  if (const RoutineHandle waiting = std::exchange(_waiting, nullptr)) _routines.StopRoutine(waiting);
}

}  // namespace qs::script_slots
