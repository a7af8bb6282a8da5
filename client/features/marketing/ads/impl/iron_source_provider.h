/*
 * Declares the provider around two pieces of state: _isInitialised, which opens the way to the
 * SDK, and _video, which allows one rewarded video at a time. The SDK's callbacks arrive at the
 * private handlers, which settle the promise in _video and clear it.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/features/marketing/ads/impl/interstitials.h"
#include "client/features/marketing/ads/impl/rewarded_ads_provider.h"
#include "client/features/marketing/ads/iron_source.h"

namespace qs::notices::gdpr {
class IGdprService;
}
namespace qs::utils {
class IEngineLifecycle;
}

namespace qs::marketing {

// Shows rewarded videos with the ad mediation's SDK, and tells the SDK of the player's consent and of each pause.
class IronSourceProvider final : public Object, public IRewardedAdsProvider {
 public:
  IronSourceProvider();

  void Initialise(const AdsProviderConfig& config) override;
  void SetUserId(const std::string& userId) override;
  bool IsPlacementCapped(const std::string& placement) const override;
  std::shared_ptr<IPromise<>> ShowRewardedVideo(const std::string& placement) override;
  // Only lets go of the video. Its promise is neither fulfilled nor failed here, and the SDK isn't
  // told.
  void GiveUpRewardedVideo() override { _video = nullptr; }
  std::shared_ptr<IPromise<>> ShowInterstitial(const std::string& placement) override;

 private:
  struct Video {
    std::string Placement;
    std::shared_ptr<IPromise<>> Result = Make<Promise<>>();
  };

  std::shared_ptr<IPromise<>> RefuseBeforeStart(const std::string& kind, const std::string& placement) const;

  void OnPause(bool isPaused);
  void OnConsentUpdated(bool hasConsent);
  void OnAvailable();
  void OnUnavailable();
  void OnClosed();
  void OnRewarded(const IIronSource::Placement& placement);
  void OnShowFailed(const IIronSource::Error& error);

  IIronSource& _sdk = Inject<IIronSource>();
  notices::gdpr::IGdprService& _gdpr = Inject<notices::gdpr::IGdprService>();
  utils::IEngineLifecycle& _engine = Inject<utils::IEngineLifecycle>();
  // Must stay below _sdk, because members are initialised in the order of their declaration and
  // this one takes the SDK.
  const std::shared_ptr<Interstitials> _interstitials = Make<Interstitials>(_sdk);
  // The last ID given to the SDK, kept to notice a change.
  std::string _userId;
  std::shared_ptr<const Video> _video;  // the one that is shown
  bool _isInitialised = false;
};

}  // namespace qs::marketing
