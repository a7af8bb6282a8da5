#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/runtime/http_request.h"
#include "base/container.h"
#include "client/core/network/time_out_policy.h"

namespace qs::app {
class IABTestModel;
}

namespace qs::network {

struct ExtendedTimeOutAbExperiment {
  static bool IsExtendedTimeOutExperimentEnabled(const app::IABTestModel& model);
};

// Decides how long a request may stall. An experiment gives some requests a longer time-out.
class TimeOutPolicyFactory final : public Object {
 public:
  struct CustomTimeOut {
    std::string UrlFragment;
    TimeSpan TimeOut;
  };

  explicit TimeOutPolicyFactory(TimeSpan defaultTimeOut) : _defaultTimeOut(defaultTimeOut) {}

  // If several URL fragments match, the one added first is used.
  void AddCustomTimeOutPolicy(CustomTimeOut timeOut) { _extendedTimeOuts.push_back(std::move(timeOut)); }
  std::shared_ptr<TimeOutPolicy> GetTimeOutPolicy(const api::HttpRequest& request);

 private:
  TimeSpan TimeOutOf(const std::string& url);

  // This factory is created before any model, so it looks models up on each use.
  Container& _container = Inject<Container>();
  const TimeSpan _defaultTimeOut;
  std::vector<CustomTimeOut> _extendedTimeOuts;
};

}  // namespace qs::network
