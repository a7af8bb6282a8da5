/*
 * Stands in for the ad mediation in tests. Each command appends a line of text to one shared list,
 * in order of arrival, while the queries answer from public fields that the test sets beforehand.
 * Queries leave no entry in the list, so a test can compare the whole list with the commands it
 * expects.
 */
#pragma once

#include <string>
#include <vector>

#include "base/format.h"
#include "base/object.h"
#include "base/text.h"
#include "client/features/marketing/ads/iron_source.h"

namespace qs::marketing {

// An ad mediation that a test operates: it records each call, and the test raises its events.
class FakeIronSource final : public Object, public IIronSource {
 public:
  std::vector<std::string> Calls;
  bool HasVideo = true;
  // Loading an interstitial is recorded but does not change this field, so the test itself sets it
  // to let one become ready.
  bool HasInterstitial = false;
  // Compared for rewarded videos and interstitials alike, so a placement named here is capped for
  // both.
  std::string CappedPlacement;

  void SetUserId(const std::string& userId) override { Calls.push_back("user " + userId); }
  void SetMetaData(const std::string& key, const std::string& value) override { Calls.push_back(key + ' ' + value); }
  void SetConsent(bool hasConsent) override { Calls.push_back(Format("consent {0}", hasConsent)); }
  void Init(const std::string& appKey, const std::vector<std::string>& adUnits) override {
    // App key "k" with the units "a" and "b" is recorded as "init k a b".
    Calls.push_back("init " + appKey + ' ' + Join(adUnits, " "));
  }
  void OnApplicationPause(bool isPaused) override { Calls.push_back(isPaused ? "pause" : "resume"); }
  bool IsRewardedVideoPlacementCapped(const std::string& placement) override { return placement == CappedPlacement; }
  bool IsRewardedVideoAvailable() override { return HasVideo; }
  void ShowRewardedVideo(const std::string& placement) override { Calls.push_back("show " + placement); }
  void LoadInterstitial() override { Calls.push_back("load interstitial"); }
  bool IsInterstitialPlacementCapped(const std::string& placement) override { return placement == CappedPlacement; }
  bool IsInterstitialReady() override { return HasInterstitial; }
  void ShowInterstitial(const std::string& placement) override { Calls.push_back("show interstitial " + placement); }
};

}  // namespace qs::marketing
