#pragma once

#include <memory>
#include <string>
#include <utility>

#include "base/event.h"
#include "base/exception.h"
#include "base/promise.h"

namespace qs::marketing {

struct AdsProviderConfig {
  std::string UserId;
  std::string AppKey;  // the mediation's key, which the backend sends
};

enum class AdsErrorType {
  Unknown,
  PlacementCapReached,
  VideoNotAvailable,
  VideoFailedToShow,
  AgentNotInitialised,
  InterstitialNotAvailable,
  InterstitialFailedToShow,
};

// Why a show failed.
class AdsProviderException : public ExceptionOf<AdsProviderException> {
 public:
  AdsProviderException(AdsErrorType type, std::string message, std::string placement)
      : ExceptionOf(std::move(message)), Type(type), Placement(std::move(placement)) {}

  const AdsErrorType Type;
  const std::string Placement;
};

// An ad mediation, which shows one rewarded video or interstitial at a time.
class IRewardedAdsProvider {
 public:
  virtual ~IRewardedAdsProvider() = default;

  Event<> OnVideoAdRewarded;
  Event<> OnRewardedVideoAdAvailable;
  Event<> OnRewardedVideoAdUnavailable;
  Event<bool> OnInterstitialAvailabilityChanged;

  // Starts the mediation, once. The first report of available or unavailable videos comes later.
  virtual void Initialise(const AdsProviderConfig& config) = 0;
  // Lets another player get the rewards, after a change of the game account.
  virtual void SetUserId(const std::string& userId) = 0;
  // Whether the player has already seen as many videos there as its limit allows. Unknown, hence false, before the
  // start.
  virtual bool IsPlacementCapped(const std::string& placement) const = 0;

  // Fails with an AdsProviderException. Fulfilled when the video closes, whether or not it earned a reward; only
  // OnVideoAdRewarded tells that. A call during a show returns the promise of that show.
  virtual std::shared_ptr<IPromise<>> ShowRewardedVideo(const std::string& placement) = 0;
  // For a video that never begins: the next show asks the mediation again.
  virtual void GiveUpRewardedVideo() = 0;
  virtual std::shared_ptr<IPromise<>> ShowInterstitial(const std::string& placement) = 0;
};

}  // namespace qs::marketing
