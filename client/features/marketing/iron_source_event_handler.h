/*
 * Defines the ad mediation's events and the values they carry. Values travel as shared pointers to
 * const objects, so several subscribers can keep the same one and none can change it through its
 * pointer. Where an event has two arguments, the ad info comes second, after the placement or the
 * error.
 */
#pragma once

#include <memory>
#include <string>

#include "base/event.h"

namespace qs::marketing {

// A value reported by the ad mediation, in its own text form.
struct AdMediationText {
  std::string Text;
  // Returns a reference into the value, so it is valid only as long as the value is.
  const std::string& ToString() const { return Text; }
};
struct IronSourceAdInfo : AdMediationText {};
// The text form is the inherited text alone. The code and description appear in a log only if
// whoever fills the value puts them into that text too.
struct IronSourceError : AdMediationText {
  int Code = 0;
  std::string Description;
};
struct IronSourcePlacement : AdMediationText {
  std::string PlacementName;
  std::string RewardName;
  int RewardAmount = 0;
};

// Forwards ad events. The events may be raised on any thread.
class IIronSourceEventHandler {
 public:
  using AdInfo = std::shared_ptr<const IronSourceAdInfo>;
  using Error = std::shared_ptr<const IronSourceError>;
  using Placement = std::shared_ptr<const IronSourcePlacement>;

  virtual ~IIronSourceEventHandler() = default;

  Event<AdInfo> OnRewardedVideoAdAvailableEvent;
  Event<> OnRewardedVideoAdUnavailableEvent;
  Event<AdInfo> OnRewardedVideoAdOpenedEvent;
  Event<AdInfo> OnRewardedVideoAdClosedEvent;
  Event<Error> OnRewardedVideoAdLoadFailedEvent;
  Event<Placement, AdInfo> OnRewardedVideoAdRewardedEvent;
  Event<Placement, AdInfo> OnRewardedVideoAdClickedEvent;
  Event<AdInfo> OnRewardedVideoAdReadyEvent;
  Event<Error, AdInfo> OnRewardedVideoAdShowFailedEvent;
  Event<AdInfo> OnInterstitialAdReadyEvent;
  Event<Error> OnInterstitialAdLoadFailedEvent;
  Event<Error, AdInfo> OnInterstitialAdShowFailedEvent;
  Event<AdInfo> OnInterstitialAdOpenedEvent;
  // Unlike its counterpart for rewarded videos, this event tells neither the placement nor the ad
  // info.
  Event<> OnInterstitialAdRewardedEvent;
  Event<AdInfo> OnInterstitialAdClickedEvent;
  Event<AdInfo> OnInterstitialAdClosedEvent;
  Event<AdInfo> OnInterstitialAdShowSucceededEvent;
};

}  // namespace qs::marketing
