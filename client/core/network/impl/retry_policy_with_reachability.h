#pragma once

#include <exception>
#include <memory>

#include "base/container.h"
#include "client/core/network/impl/escalation_strategy.h"
#include "client/core/network/retry_policy.h"

namespace qs::app {
class IABTestModel;
}
namespace qs::errors {
class IServerBusyService;
}

namespace qs::network {

class IPingConnectivity;

// The application's own: tries again when the backend can be reached, later each time. A server that has too much to do
// is spared longer, or until the player wants to try again, where an experiment says so.
class RetryPolicyWithReachability final : public RetryPolicyBase {
 public:
  RetryPolicyWithReachability(ExponentialEscalationStrategy escalation,
                              ExponentialEscalationStrategy busyServerEscalation, int retryCount)
      : RetryPolicyBase(retryCount + 1), _escalation(escalation), _busyServerEscalation(busyServerEscalation) {}

 protected:
  bool ShouldRunNextAttempt(const std::exception_ptr& failure) override;
  Task<> NextAttemptStrategy(CancellationToken cancellation) override;

 private:
  bool HasServerBusyPopup() const;
  Task<> WaitForPlayer(CancellationToken cancellation);

  const ExponentialEscalationStrategy _escalation;
  const ExponentialEscalationStrategy _busyServerEscalation;
  IPingConnectivity& _pingConnectivity = Inject<IPingConnectivity>();
  const std::shared_ptr<errors::IServerBusyService> _serverBusyService = InjectOptional<errors::IServerBusyService>();
  app::IABTestModel& _abTestModel = Inject<app::IABTestModel>();
  std::exception_ptr _lastProtocolException;
  int _retries = 0;
};

}  // namespace qs::network
