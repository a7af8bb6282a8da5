/*
 * Declares the feature switches of both platforms and a builder that produces them. Callers chain
 * the With methods, which return the builder itself, and finish with Build.
 */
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

// The numeric values are not sent to the agent. The keys come from a table searched by enumerator,
// so the order here is free.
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

// Feature switches of the vendor's agents, under the vendor's names.
struct FeatureFlags {
  OrderedMap<std::int32_t, bool> IosFeatureFlags;  // keyed by flag bit
  OrderedMap<std::string, bool> AndroidFeatureFlags;
};

// Starts from the default flags.
class FeatureFlagsBuilder {
 public:
  FeatureFlagsBuilder();

  FeatureFlagsBuilder& WithAndroidFlag(AndroidFeatureFlag flag, bool isOn);
  FeatureFlagsBuilder& WithIosFlag(IosFeatureFlag flag, bool isOn);
  // Returns a reference to the builder's own member, so copy the flags if they must outlive the
  // builder.
  const FeatureFlags& Build() const { return _flags; }

 private:
  FeatureFlags _flags;
};

}  // namespace qs::monitoring
