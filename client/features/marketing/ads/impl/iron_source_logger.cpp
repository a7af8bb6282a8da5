/*
 * Turns the mediation's interstitial and rewarded video events into debug log lines. The
 * constructor pairs each event with a format line, and Write adds a listener that passes the
 * event's arguments through TextOf to the log. After construction the listeners do all the work.
 */
#include "client/features/marketing/ads/impl/iron_source_logger.h"

#include <string>

#include "base/log/log.h"

namespace qs::marketing {
namespace {

// An event can carry a null pointer, which is logged as "null" instead of being dereferenced.
template <class T>
std::string TextOf(const std::shared_ptr<const T>& told) {
  return told ? told->ToString() : "null";
}

}  // namespace

IronSourceLogger::IronSourceLogger() {
  Write(_sdk.OnInterstitialAdClickedEvent, "OnInterstitialAdClickedEvent() ad info: {0}");
  Write(_sdk.OnInterstitialAdClosedEvent, "OnInterstitialAdClosedEvent() ad info: {0}");
  Write(_sdk.OnInterstitialAdOpenedEvent, "OnInterstitialAdOpenedEvent() ad info: {0}");
  Write(_sdk.OnInterstitialAdReadyEvent, "OnInterstitialAdReadyEvent() ad info: {0}");
  Write(_sdk.OnInterstitialAdRewardedEvent, "OnInterstitialAdRewardedEvent()");
  Write(_sdk.OnInterstitialAdLoadFailedEvent, "OnInterstitialAdLoadFailedEvent() error: {0}");
  Write(_sdk.OnInterstitialAdShowFailedEvent, "OnInterstitialAdShowFailedEvent() error: {0}, ad info: {1}");
  Write(_sdk.OnRewardedVideoAdAvailableEvent, "OnRewardedVideoAdAvailable() ad info: {0}");
  Write(_sdk.OnRewardedVideoAdReadyEvent, "OnVideoAdReady() ad info: {0}");
  Write(_sdk.OnRewardedVideoAdUnavailableEvent, "OnRewardedVideoAdUnavailable()");
  Write(_sdk.OnRewardedVideoAdClickedEvent, "OnRewardedVideoAdClickedEvent() placement: {0}, ad info: {1}");
  Write(_sdk.OnRewardedVideoAdClosedEvent, "OnRewardedVideoAdClosedEvent() ad info: {0}");
  Write(_sdk.OnRewardedVideoAdOpenedEvent, "OnRewardedVideoAdOpenedEvent() ad info: {0}");
  Write(_sdk.OnRewardedVideoAdRewardedEvent, "OnRewardedVideoAdRewardedEvent() placement: {0}, ad info: {1}");
  Write(_sdk.OnRewardedVideoAdShowFailedEvent, "OnRewardedVideoAdShowFailedEvent() error: {0}, ad info: {1}");
}

// The pack gives one text per argument, in the event's order, so {0} is the first and {1} the
// second. The listener keeps only a view of the line, so pass a string literal or other text that
// outlives the subscription.
template <class... Args>
void IronSourceLogger::Write(Event<Args...>& event, std::string_view line) {
  event += {this, [this, line](const Args&... told) { Log::Debug(this, line, TextOf(told)...); }};
}

}  // namespace qs::marketing
