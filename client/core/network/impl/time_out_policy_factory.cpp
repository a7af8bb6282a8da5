/*
 * Picks the stall limit for a request by its URL and wraps it in a new policy. The experiment is
 * read for each request, so a changed variant affects later requests but not policies already
 * handed out.
 */
#include "client/core/network/impl/time_out_policy_factory.h"

#include <algorithm>

#include "client/core/app/ab_test_model.h"

namespace qs::network {

bool ExtendedTimeOutAbExperiment::IsExtendedTimeOutExperimentEnabled(const app::IABTestModel& model) {
  return app::AbTestExtension::GetAbTestVariantByKey(model.ABTests(), "timeout_increase_handling") == "timeout_extend";
}

std::shared_ptr<TimeOutPolicy> TimeOutPolicyFactory::GetTimeOutPolicy(const api::HttpRequest& request) {
  return std::make_shared<TimeOutPolicy>(TimeOutOf(request.Url));
}

TimeSpan TimeOutPolicyFactory::TimeOutOf(const std::string& url) {
  if (!ExtendedTimeOutAbExperiment::IsExtendedTimeOutExperimentEnabled(_container.Get<app::IABTestModel>())) {
    return _defaultTimeOut;
  }
  // A case-sensitive substring search over the whole URL, host included. An empty fragment would
  // match every URL.
  const auto found = std::ranges::find_if(
      _extendedTimeOuts, [&](const CustomTimeOut& each) { return url.find(each.UrlFragment) != std::string::npos; });
  return found != _extendedTimeOuts.end() ? found->TimeOut : _defaultTimeOut;
}

}  // namespace qs::network
