#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/promise.h"

namespace qs::marketing {

struct AdsProviderConfig {
  std::string UserId;
  std::string AppKey;  // the mediation's key, which the backend sends
  bool DisplayAdEnabled = false;
  std::vector<std::string> Placements;
};

// An ad mediation, which shows one rewarded video or interstitial at a time.
class IRewardedAdsProvider {
 public:
  virtual ~IRewardedAdsProvider() = default;

  Event<> OnVideoAdRewarded;
  Event<> OnRewardedVideoAdAvailable;
  Event<> OnRewardedVideoAdUnavailable;
  Event<bool> OnInterstitialAvailabilityChanged;

  virtual void Initialise(const AdsProviderConfig& config) = 0;
  // Fulfilled when the video closes, whether or not it earned a reward; only OnVideoAdRewarded tells that.
  virtual std::shared_ptr<IPromise<>> ShowRewardedVideo(const std::string& placement) = 0;
  virtual std::shared_ptr<IPromise<>> ShowInterstitial(const std::string& placement) = 0;
};

}  // namespace qs::marketing
