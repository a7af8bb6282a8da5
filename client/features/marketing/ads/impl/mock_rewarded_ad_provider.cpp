/*
 * Plays the part of the mediation without any ads: Initialise keeps the settings and reports
 * availability, and a timer stands for the video.
 */
#include "client/features/marketing/ads/impl/mock_rewarded_ad_provider.h"

#include "base/not_implemented_exception.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/core/utils/timing/timer.h"

namespace qs::marketing {
namespace {

constexpr float kMockVideoSeconds = 5;

}  // namespace

void MockRewardedAdProvider::Initialise(const AdsProviderConfig& config) {
  _areRewardedAdsEnabled = config.DisplayAdEnabled;
  _placements = config.Placements;
  OnRewardedVideoAvailabilityChanged(true);
}

// Throws from the call itself, so a handler on the returned promise would not see it.
std::shared_ptr<IPromise<>> MockRewardedAdProvider::ShowRewardedVideo(const std::string&) {
  throw NotImplementedException("The mock provider cannot show a rewarded video");
}

std::shared_ptr<IPromise<>> MockRewardedAdProvider::ShowInterstitial(const std::string&) {
  throw NotImplementedException("The mock provider cannot show an interstitial");
}

// Disabled ads give a fulfilled promise with false, not a failed one. The flag is read when the
// timer fires.
std::shared_ptr<IPromise<bool>> MockRewardedAdProvider::ShowMockRewardedVideo(const std::string&) {
  OnRewardedVideoAvailabilityChanged(true);
  const auto result = Make<Promise<bool>>();
  utils::SetTimeout(utils::EngineHelper::Instance(),
                    {this, [this, result] { result->Dispatch(_areRewardedAdsEnabled); }}, kMockVideoSeconds);
  return result;
}

}  // namespace qs::marketing
