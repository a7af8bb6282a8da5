/*
 * Reports the start and the end of a loading step as insights, with the seconds between them.
 * TrackEvent logs the start at once and hands the promise to StopWith, whose handlers log success
 * or failure. Callers without a promise pair StartTracking with StopTracking and must pass the
 * same source to both, since it is the key of the start time.
 */
#include "client/core/analytics/impl/loading_funnel_insights_model.h"

#include "client/core/analytics/insights_model.h"

namespace qs::analytics {

void LoadingFunnelInsightsModel::StartTracking(const std::string& source) {
  _startTimes[source] = DateTime::UtcNow();
  _insightsModel.LogInsight(LoadingFunnelInsight(source, LoadingFunnelStatus::Beginning));
}

void LoadingFunnelInsightsModel::StopTracking(const std::string& source, bool success, const std::string& message,
                                              float progress) {
  const auto status = success ? LoadingFunnelStatus::Success : LoadingFunnelStatus::Failure;
  _insightsModel.LogInsight(LoadingFunnelInsight(source, status, message, progress, SecondsSinceStart(source)));
}

std::shared_ptr<IPromise<>> LoadingFunnelInsightsModel::TrackEvent(std::shared_ptr<IPromise<>> outcome,
                                                                   const std::string& source) {
  StartTracking(source);
  return StopWith(std::move(outcome), source);
}

std::shared_ptr<IPromise<>> LoadingFunnelInsightsModel::TrackEvent(
    const std::function<std::shared_ptr<IPromise<>>()>& task, const std::string& source) {
  // The start is taken before task() runs, so the seconds include the work that it does before
  // returning its promise.
  StartTracking(source);
  return StopWith(task(), source);
}

std::shared_ptr<IPromise<>> LoadingFunnelInsightsModel::StopWith(std::shared_ptr<IPromise<>> outcome,
                                                                 const std::string& source) {
  // Captures a plain pointer, since a shared one held by the promise's own handler could keep the
  // promise alive for good. The progress is read when the failure arrives, so it shows how far the
  // step got.
  const auto fail = [this, source, promise = outcome.get()](const std::exception_ptr& failure) {
    StopTracking(source, false, MessageOf(failure), promise->CurrentProgress());
  };
  // The -1 leaves the progress out of a success insight.
  return outcome->Then({this, [this, source] { StopTracking(source, true, {}, -1); }})->Fail({this, fail});
}

std::int64_t LoadingFunnelInsightsModel::SecondsSinceStart(const std::string& source) const {
  const auto start = _startTimes.find(source);
  // A source without a start time reports 0 seconds instead of failing.
  if (start == _startTimes.end()) return 0;
  // Integer division drops the fraction: 2.9 seconds give 2.
  return (DateTime::UtcNow() - start->second).Ticks() / TimeSpan::kTicksPerSecond;
}

}  // namespace qs::analytics
