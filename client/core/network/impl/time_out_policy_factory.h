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

// How long requests may stall. An experiment grants some of them more time than the others.
class TimeOutPolicyFactory final : public Object {
 public:
  struct CustomTimeOut {
    std::string UrlFragment;
    TimeSpan TimeOut;
  };

  explicit TimeOutPolicyFactory(TimeSpan defaultTimeOut) : _defaultTimeOut(defaultTimeOut) {}

  // Where several fragments fit, the first one added counts.
  void AddCustomTimeOutPolicy(CustomTimeOut timeOut) { _extendedTimeOuts.push_back(std::move(timeOut)); }
  std::shared_ptr<ITimeOutPolicy> GetTimeOutPolicy(const api::IHttpRequest& request);

 private:
  TimeSpan TimeOutOf(const std::string& url);

  // It comes before any model, and holds none that it asks for.
  Container& _container = Inject<Container>();
  const TimeSpan _defaultTimeOut;
  std::vector<CustomTimeOut> _extendedTimeOuts;
};

}  // namespace qs::network
