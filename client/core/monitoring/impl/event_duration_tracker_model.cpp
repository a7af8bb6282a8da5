/*
 * Passes the experiment's minimum duration to the Android activity when the first init data
 * arrives. The experiment gives milliseconds, while the activity expects nanoseconds.
 */
#include "client/core/monitoring/impl/event_duration_tracker_model.h"

#include <algorithm>
#include <limits>

#include "api/init/records.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/device/java_calls.h"
#include "engine/device/device.h"

namespace qs::monitoring {

using api::init::IInitData;

namespace {

constexpr std::int64_t kNanosecondsPerMillisecond = 1'000'000;
// The largest number of milliseconds that can be converted without overflow, 9,223,372,036,854.
// Larger thresholds are reduced to it before the multiplication.
constexpr std::int64_t kLongestThreshold = std::numeric_limits<std::int64_t>::max() / kNanosecondsPerMillisecond;

void SetMinDurationFilter(std::int64_t nanoseconds) {
  if (Platform::Get<IDevice>().Facts.Platform != RuntimePlatform::Android) return;
  device::AndroidComponentsProvider::CurrentActivity().Call("setMinDurationFilterInNanoSeconds", nanoseconds);
}

}  // namespace

void EventDurationTrackerModel::Initialize() {
  _dataRouterService.Subscribe<IInitData>({this, &EventDurationTrackerModel::OnInitData});
}

void EventDurationTrackerModel::OnInitData(const std::shared_ptr<IInitData>& data) {
  if (_isInitialised) return;
  std::int64_t threshold = 0;
  // The call also fills in the threshold, which is used only if the experiment is on.
  if (app::ApplicationObserverAbExperiment::IsApplicationObserverEnabled(data->AbTesting, threshold)) {
    SetMinDurationFilter(std::min(threshold, kLongestThreshold) * kNanosecondsPerMillisecond);
  }
  // Set even when the experiment is off, so later init data cannot turn the filter on.
  _isInitialised = true;
}

}  // namespace qs::monitoring
