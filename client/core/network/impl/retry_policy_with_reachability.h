#pragma once

#include <exception>
#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/network/account_in_use.h"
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

// The application's retry policy: waits until the backend is reachable, then retries with growing delays. For an
// overloaded server, an experiment can select longer delays or a popup that lets the player retry.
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
  // Cancels a request that another game account would answer for: it could collect or spend what belongs to that one.
  Task<> RequireSameAccount(CancellationToken cancellation);

  const ExponentialEscalationStrategy _escalation;
  const ExponentialEscalationStrategy _busyServerEscalation;
  IPingConnectivity& _pingConnectivity = Inject<IPingConnectivity>();
  errors::IServerBusyService& _serverBusyService = Inject<errors::IServerBusyService>();
  app::IABTestModel& _abTestModel = Inject<app::IABTestModel>();
  const AccountInUse& _account = Inject<AccountInUse>();
  const std::string _accountId = _account.Id();
  const int _doubts = _account.Doubts();
  std::exception_ptr _lastProtocolException;
  int _retries = 0;
};

}  // namespace qs::network
