#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"

namespace qs::marketing {

// The ad that an event is about, and what its network pays for it.
struct IronSourceAdInfo {
  std::string AuctionId;
  std::string AdUnit;
  std::string Country;
  std::string Ab;
  std::string SegmentName;
  std::string AdNetwork;
  std::string InstanceName;
  std::string InstanceId;
  std::optional<double> Revenue;
  std::string Precision;
  std::optional<double> LifetimeRevenue;
  std::string EncryptedCpm;

  std::string ToString() const;
};
struct IronSourceError {
  int Code = 0;
  std::string Description;

  std::string ToString() const;
};
struct IronSourcePlacement {
  std::string PlacementName;
  std::string RewardName;
  int RewardAmount = 0;

  std::string ToString() const;
};

// The SDK of the ad mediation, which finds the network that pays most for an ad. The program installs it as a platform
// service. It raises its events on the main thread, and may leave out what they are about.
class IIronSource {
 public:
  using AdInfo = std::shared_ptr<const IronSourceAdInfo>;
  using Error = std::shared_ptr<const IronSourceError>;
  using Placement = std::shared_ptr<const IronSourcePlacement>;

  virtual ~IIronSource() = default;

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
  Event<> OnInterstitialAdRewardedEvent;
  Event<AdInfo> OnInterstitialAdClickedEvent;
  Event<AdInfo> OnInterstitialAdClosedEvent;
  Event<AdInfo> OnInterstitialAdShowSucceededEvent;

  // The player who gets the rewards. To be set before Init, and may change later.
  virtual void SetUserId(const std::string& userId) = 0;
  virtual void SetMetaData(const std::string& key, const std::string& value) = 0;
  virtual void SetConsent(bool hasConsent) = 0;
  // Starts to load rewarded videos too. Interstitials are loaded one by one.
  virtual void Init(const std::string& appKey, const std::vector<std::string>& adUnits) = 0;
  virtual void OnApplicationPause(bool isPaused) = 0;

  // A placement is capped when the player has seen as many ads there as its limit allows. An empty name stands for the
  // default placement.
  virtual bool IsRewardedVideoPlacementCapped(const std::string& placement) = 0;
  virtual bool IsRewardedVideoAvailable() = 0;
  virtual void ShowRewardedVideo(const std::string& placement) = 0;

  virtual void LoadInterstitial() = 0;
  virtual bool IsInterstitialPlacementCapped(const std::string& placement) = 0;
  virtual bool IsInterstitialReady() = 0;
  virtual void ShowInterstitial(const std::string& placement) = 0;
};

}  // namespace qs::marketing
