/*
 * Fills a fake Java bridge with the New Relic agent's classes, methods and feature flags, plus two
 * general Java classes, so that code reaching them through the bridge gets fixed answers.
 */
#pragma once

#include <string>

#include "engine/testing/device/fake_java_bridge.h"

namespace qs::monitoring {

inline constexpr const char* kNewRelic = "com.newrelic.agent.android.NewRelic";

// Fakes the vendor's Java classes. They accept every report and keep none.
inline void AddNewRelic(FakeJavaBridge& java) {
  for (const char* each : {"start", "withLogLevel"}) java.On("Builder", each, {});
  // The answer carries the name under which the loop above registered start and withLogLevel, so a
  // call chain that begins with the token can continue on it.
  java.Answer(kNewRelic, "withApplicationToken", java.Object("Builder"));
  java.Answer(kNewRelic, "startInteraction", "id");
  for (const char* each : {"isStarted", "setAttribute", "removeAttribute", "recordCustomEvent", "recordBreadcrumb",
                           "recordHandledException"}) {
    java.Answer(kNewRelic, each, true);
  }
  for (const char* each : {"tracing.TraceMachine", "metric.MetricUnit", "util.NetworkFailure"}) {
    // The names are relative to the agent's package: metric.MetricUnit becomes
    // com.newrelic.agent.android.metric.MetricUnit.
    java.AddClass("com.newrelic.agent.android." + std::string(each));
  }
  for (const char* each :
       {"NetworkRequests", "NativeReporting", "InteractionTracing", "DefaultInteractions", "HttpResponseBodyCapture",
        "BackgroundReporting", "OfflineStorage", "FedRampEnabled", "DistributedTracing"}) {
    java.SetField("com.newrelic.agent.android.FeatureFlag", each, java.Object(each));
  }
  java.AddClass("java.lang.Exception");
  java.Answer("java.util.HashMap", "put", nullptr);
}

}  // namespace qs::monitoring
