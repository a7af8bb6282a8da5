#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/promise.h"

namespace qs::analytics {

// Tells the monitoring how long each step of loading takes, and how it ends. A step is known by its name.
class ILoadingFunnelInsightsModel {
 public:
  virtual ~ILoadingFunnelInsightsModel() = default;

  virtual void StartTracking(const std::string& source) = 0;
  // The progress is how far the step got; negative: nobody knows.
  virtual void StopTracking(const std::string& source, bool success, const std::string& message = {},
                            float progress = -1) = 0;

  // Tracks the step until the promise is resolved, and gives it back. A task is only started once its step is tracked.
  virtual std::shared_ptr<IPromise<>> TrackEvent(std::shared_ptr<IPromise<>> outcome, const std::string& source) = 0;
  virtual std::shared_ptr<IPromise<>> TrackEvent(const std::function<std::shared_ptr<IPromise<>>()>& task,
                                                 const std::string& source) = 0;
};

}  // namespace qs::analytics
