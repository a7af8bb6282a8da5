#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/promise.h"

namespace qs::analytics {

// Reports the duration and the result of each loading step to the monitoring. Steps are identified by name.
class ILoadingFunnelInsightsModel {
 public:
  virtual ~ILoadingFunnelInsightsModel() = default;

  virtual void StartTracking(const std::string& source) = 0;
  // The progress is how far the step got; negative means unknown.
  virtual void StopTracking(const std::string& source, bool success, const std::string& message = {},
                            float progress = -1) = 0;

  // Tracks the step until the promise is resolved, and returns the promise. A task is started only after tracking has
  // begun.
  virtual std::shared_ptr<IPromise<>> TrackEvent(std::shared_ptr<IPromise<>> outcome, const std::string& source) = 0;
  virtual std::shared_ptr<IPromise<>> TrackEvent(const std::function<std::shared_ptr<IPromise<>>()>& task,
                                                 const std::string& source) = 0;
};

}  // namespace qs::analytics
