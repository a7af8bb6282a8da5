/*
 * Subscribes to ad mediation events in the constructor and writes a debug line whenever one of
 * them is raised. One template serves events of different shapes: it deduces the argument types
 * from the event, turns each argument into text and fills the placeholders in order.
 */
#include "client/features/marketing/impl/iron_source_logger.h"

#include <string>

#include "base/log/log.h"

namespace qs::marketing {
namespace {

// An event may carry a null pointer, which is logged as "null" instead of being dereferenced.
template <class T>
std::string TextOf(const std::shared_ptr<const T>& told) {
  return told ? told->ToString() : "null";
}

}  // namespace

IronSourceLogger::IronSourceLogger() {
  Write(_events.OnInterstitialAdClickedEvent, "OnInterstitialAdClickedEvent() ad info: {0}");
  Write(_events.OnInterstitialAdClosedEvent, "OnInterstitialAdClosedEvent() ad info: {0}");
  Write(_events.OnInterstitialAdOpenedEvent, "OnInterstitialAdOpenedEvent() ad info: {0}");
  Write(_events.OnInterstitialAdReadyEvent, "OnInterstitialAdReadyEvent() ad info: {0}");
  // This event has no arguments, so its line has no placeholder.
  Write(_events.OnInterstitialAdRewardedEvent, "OnInterstitialAdRewardedEvent()");
  Write(_events.OnInterstitialAdLoadFailedEvent, "OnInterstitialAdLoadFailedEvent() error: {0}");
  // The placeholders follow the order of the event's arguments, here the error and then the ad
  // info. A new line has to keep to the order in which its event is declared.
  Write(_events.OnInterstitialAdShowFailedEvent, "OnInterstitialAdShowFailedEvent() error: {0}, ad info: {1}");
  Write(_events.OnRewardedVideoAdAvailableEvent, "OnRewardedVideoAdAvailable() ad info: {0}");
  Write(_events.OnRewardedVideoAdReadyEvent, "OnVideoAdReady() ad info: {0}");
  Write(_events.OnRewardedVideoAdUnavailableEvent, "OnRewardedVideoAdUnavailable()");
  Write(_events.OnRewardedVideoAdClickedEvent, "OnRewardedVideoAdClickedEvent() placement: {0}, ad info: {1}");
  Write(_events.OnRewardedVideoAdClosedEvent, "OnRewardedVideoAdClosedEvent() ad info: {0}");
  Write(_events.OnRewardedVideoAdOpenedEvent, "OnRewardedVideoAdOpenedEvent() ad info: {0}");
  Write(_events.OnRewardedVideoAdRewardedEvent, "OnRewardedVideoAdRewardedEvent() placement: {0}, ad info: {1}");
  Write(_events.OnRewardedVideoAdShowFailedEvent, "OnRewardedVideoAdShowFailedEvent() error: {0}, ad info: {1}");
}

template <class... Args>
void IronSourceLogger::Write(Event<Args...>& event, std::string_view line) {
  // The view is captured without copying its characters, so the line must outlive the
  // subscription. String literals do; a temporary string would not. For a failed show with an
  // error "no fill" and a null ad info, the pack expands to the texts "no fill" and "null".
  event += {this, [this, line](const Args&... told) { Log::Debug(this, line, TextOf(told)...); }};
}

}  // namespace qs::marketing
