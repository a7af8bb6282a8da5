#pragma once

#include "client/features/marketing/ads/rewarded_ads_provider.h"

namespace qs::marketing {

// Replaces the ad mediation during development. It raises none of the interface's events.
class MockRewardedAdProvider final : public Object, public IRewardedAdsProvider {
 public:
  Event<bool> OnRewardedVideoAvailabilityChanged;

  void Initialise(const AdsProviderConfig& config) override;
  void SetUserId(const std::string&) override {}
  bool IsPlacementCapped(const std::string&) const override { return false; }
  // Both throw NotImplementedException.
  std::shared_ptr<IPromise<>> ShowRewardedVideo(const std::string& placement) override;
  std::shared_ptr<IPromise<>> ShowInterstitial(const std::string& placement) override;

  // Takes as long as a short video, then answers whether rewarded ads are enabled.
  std::shared_ptr<IPromise<bool>> ShowMockRewardedVideo(const std::string& placement);
  const std::vector<std::string>& Placements() const { return _placements; }

 private:
  bool _areRewardedAdsEnabled = false;
  std::vector<std::string> _placements;
};

}  // namespace qs::marketing
