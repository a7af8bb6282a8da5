#pragma once

#include "base/callback.h"
#include "engine/scene/routine.h"

namespace qs::network {
class IPingConnectivity;
}
namespace qs::utils {
class IRoutineRunner;
}

namespace qs::script_slots {

// Decides when a script game may reconnect to its server, and how often.
class IPellacorConnectionRetryPolicy {
 public:
  virtual ~IPellacorConnectionRetryPolicy() = default;

  // Uses one attempt, replacing any that is still waiting. Returns false if no attempt is left. May call `reconnect`
  // before it returns.
  virtual bool StartConnectionRetry(Action reconnect) = 0;
  // The connection is back: stops waiting and restores all attempts.
  virtual void StopConnectionRetry() = 0;
  // Stops waiting. The next game may use the policy again, with the attempts that are left.
  virtual void Dispose() = 0;
};

// Lets a game reconnect once the backend is reachable again, however long that takes.
class PellacorConnectionRetryPolicy : public Object, public IPellacorConnectionRetryPolicy {
 public:
  PellacorConnectionRetryPolicy(network::IPingConnectivity& connectivity, utils::IRoutineRunner& routines,
                                float delaySeconds, int retryCount)
      : _connectivity(connectivity),
        _routines(routines),
        _delaySeconds(delaySeconds),
        _retryCount(retryCount),
        _attemptsLeft(retryCount) {}

  bool StartConnectionRetry(Action reconnect) override;
  void StopConnectionRetry() override;
  void Dispose() override { StopWaiting(); }

 protected:
  virtual void OnWaitingStarted(network::IPingConnectivity& connectivity) {}

 private:
  Routine ReconnectWhenReachable(Action reconnect);
  void StopWaiting();

  network::IPingConnectivity& _connectivity;
  utils::IRoutineRunner& _routines;
  const float _delaySeconds;
  const int _retryCount;  // for each outage
  int _attemptsLeft;
  RoutineHandle _waiting;
};

}  // namespace qs::script_slots
