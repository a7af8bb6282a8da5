#pragma once

#include <cstdint>
#include <string>

#include "base/ordered_map.h"

namespace qs::monitoring {

enum class AndroidFeatureFlag {
  NetworkRequests,
  NativeReporting,
  InteractionTracing,
  DefaultInteractionTracing,
  HttpResponseBodyCapture,
  BackgroundReporting,
  OfflineStorage,
  FedRampEnabled,
  DistributedTracing,
};

enum class IosFeatureFlag {
  InteractionTracing,
  HttpResponseBodyCapture,
  WebViewInstrumentation,
  NetworkRequests,
  DefaultInteractionTracing,
  DistributedTracing,
  FedRampEnabled,
  OfflineStorage,
  AsyncUrlSessionSupport,
  NewEventSystem,
  AutoCollectLogs,
};

// What the vendor's agents are to do, under their own names.
struct FeatureFlags {
  OrderedMap<std::int32_t, bool> IosFeatureFlags;  // by their bits
  OrderedMap<std::string, bool> AndroidFeatureFlags;
};

// Starts from what suits most.
class FeatureFlagsBuilder {
 public:
  FeatureFlagsBuilder();

  FeatureFlagsBuilder& WithAndroidFlag(AndroidFeatureFlag flag, bool isOn);
  FeatureFlagsBuilder& WithIosFlag(IosFeatureFlag flag, bool isOn);
  const FeatureFlags& Build() const { return _flags; }

 private:
  FeatureFlags _flags;
};

}  // namespace qs::monitoring
