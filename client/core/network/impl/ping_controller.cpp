/*
 * Runs the ping loop and turns its results into a reachability state. At most one schedule is
 * current: a restart cancels the old token before it spawns a new loop, and the token tells an
 * outdated loop to leave the shared flag alone.
 */
#include "client/core/network/impl/ping_controller.h"

#include "base/scope_guard.h"
#include "engine/device/device.h"
#include "engine/platform.h"
#include "engine/waits.h"

namespace qs::network {

void PingController::StartPing(TimeSpan interval) {
  if (_pingRequest->Url.empty()) {
    throw PingException("Ping URL is not set. Please set it using SetPingUrl method before starting ping.");
  }
  _pingTimeSpan = interval;
  RestartSchedule();
}

// Clears the flag here, because the cancelled ping no longer does so. The last ping state is kept.
void PingController::StopPing() {
  _schedule.Cancel();
  _isPingCallInProgress = false;
}

// Pings at once instead of waiting for the interval to end. A ping in progress is left to finish,
// or frequent calls would keep cancelling it.
void PingController::NetworkIsDown() {
  if (!_isPingCallInProgress) RestartSchedule();
}

ReachabilityState PingController::NetworkReachableStatus() const {
  const bool hasNetwork = Platform::Get<IDevice>().Reachability() != NetworkReachability::NotReachable;
  return hasNetwork ? _pingState : ReachabilityState::NotReachable;
}

void PingController::RestartSchedule() {
  StopPing();
  _schedule = CancellationSource();
  Spawn(RunSchedule(_schedule.Token()));
}

Task<> PingController::RunSchedule(CancellationToken schedule) {
  while (true) {
    co_await Ping(schedule);
    if (schedule.IsCancelled()) co_return;
    co_await Delay(_pingTimeSpan, schedule);
  }
}

Task<> PingController::Ping(CancellationToken schedule) {
  _isPingCallInProgress = true;
  // If this schedule was cancelled, a newer one may have a ping in progress, so leave the flag alone.
  const ScopeGuard end([&] {
    if (!schedule.IsCancelled()) _isPingCallInProgress = false;
  });
  const Task<> ping = _httpClient->Send(_pingRequest, schedule);
  ping.Ignore();  // a failed ping is a normal result, not an error
  co_await ping.Ended();
  // A cancelled ping says nothing about the network, so the state stays as it was.
  if (!ping.IsCancelled()) {
    SetPingState(ping.IsFailed() ? ReachabilityState::NotReachable : ReachabilityState::Reachable);
  }
}

void PingController::SetPingState(ReachabilityState state) {
  // The new state is stored before the event is raised, so that handlers which ask for the status
  // see it.
  if (std::exchange(_pingState, state) != state) ReachabilityChanged(IsInternetReachable());
  ReachabilityHasVerified(IsInternetReachable());
}

}  // namespace qs::network
