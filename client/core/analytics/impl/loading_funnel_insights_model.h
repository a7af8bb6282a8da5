/*
 * Keeps one start time for each source, from which the end insight gets its duration. An entry
 * stays after StopTracking, until the next start of that source or Reset.
 */
#pragma once

#include <string>
#include <unordered_map>

#include "base/container.h"
#include "base/time.h"
#include "client/core/analytics/loading_funnel_insights_model.h"
#include "client/core/wiring/model.h"

namespace qs::analytics {

class IInsightsModel;

class LoadingFunnelInsightsModel final : public Model, public ILoadingFunnelInsightsModel {
 public:
  // A step that is still running at this point reports 0 seconds when it ends.
  void Reset() override { _startTimes.clear(); }

  void StartTracking(const std::string& source) override;
  void StopTracking(const std::string& source, bool success, const std::string& message, float progress) override;
  std::shared_ptr<IPromise<>> TrackEvent(std::shared_ptr<IPromise<>> outcome, const std::string& source) override;
  std::shared_ptr<IPromise<>> TrackEvent(const std::function<std::shared_ptr<IPromise<>>()>& task,
                                         const std::string& source) override;

 private:
  // Only adds the handlers; StartTracking must have been called before.
  std::shared_ptr<IPromise<>> StopWith(std::shared_ptr<IPromise<>> outcome, const std::string& source);
  std::int64_t SecondsSinceStart(const std::string& source) const;

  IInsightsModel& _insightsModel = Inject<IInsightsModel>();
  // Keyed by source, so steps that overlap need different sources; otherwise the later start
  // counts for both.
  std::unordered_map<std::string, DateTime> _startTimes;
};

}  // namespace qs::analytics
