#include "client/features/marketing/impl/iron_source_logger.h"

#include <string>

#include "base/log/log.h"

namespace qs::marketing {
namespace {

template <class T>
std::string TextOf(const std::shared_ptr<const T>& told) {
  return told ? told->ToString() : "null";
}

}  // namespace

IronSourceLogger::IronSourceLogger() {
  if (!_events) return;
  IIronSourceEventHandler& events = *_events;
  Write(events.OnInterstitialAdClickedEvent, "OnInterstitialAdClickedEvent() ad info: {0}");
  Write(events.OnInterstitialAdClosedEvent, "OnInterstitialAdClosedEvent() ad info: {0}");
  Write(events.OnInterstitialAdOpenedEvent, "OnInterstitialAdOpenedEvent() ad info: {0}");
  Write(events.OnInterstitialAdReadyEvent, "OnInterstitialAdReadyEvent() ad info: {0}");
  Write(events.OnInterstitialAdRewardedEvent, "OnInterstitialAdRewardedEvent()");
  Write(events.OnInterstitialAdLoadFailedEvent, "OnInterstitialAdLoadFailedEvent() error: {0}");
  Write(events.OnInterstitialAdShowFailedEvent, "OnInterstitialAdShowFailedEvent() error: {0}, ad info: {1}");
  Write(events.OnRewardedVideoAdAvailableEvent, "OnRewardedVideoAdAvailable() ad info: {0}");
  Write(events.OnRewardedVideoAdReadyEvent, "OnVideoAdReady() ad info: {0}");
  Write(events.OnRewardedVideoAdUnavailableEvent, "OnRewardedVideoAdUnavailable()");
  Write(events.OnRewardedVideoAdClickedEvent, "OnRewardedVideoAdClickedEvent() placement: {0}, ad info: {1}");
  Write(events.OnRewardedVideoAdClosedEvent, "OnRewardedVideoAdClosedEvent() ad info: {0}");
  Write(events.OnRewardedVideoAdOpenedEvent, "OnRewardedVideoAdOpenedEvent() ad info: {0}");
  Write(events.OnRewardedVideoAdRewardedEvent, "OnRewardedVideoAdRewardedEvent() placement: {0}, ad info: {1}");
  Write(events.OnRewardedVideoAdShowFailedEvent, "OnRewardedVideoAdShowFailedEvent() error: {0}, ad info: {1}");
}

template <class... Args>
void IronSourceLogger::Write(Event<Args...>& event, std::string_view line) {
  const Callback<Args...> write(this, [this, line](const Args&... told) { Log::Debug(this, line, TextOf(told)...); });
  event += write;
  _unsubscribe.push_back([&event, write] { event -= write; });
}

void IronSourceLogger::Dispose() {
  for (const auto& unsubscribe : _unsubscribe) unsubscribe();
  _unsubscribe.clear();
}

}  // namespace qs::marketing
