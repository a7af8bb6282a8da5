#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/object.h"
#include "client/features/marketing/ads/iron_source.h"
#include "sandbox/phone/phone_question.h"

namespace qs::sandbox {

// The ad mediation's SDK on the phone, with a network that always has an ad. An ad covers the client, and asks the
// player how it ends.
class AdNetwork final : public Object, public marketing::IIronSource, public IPhoneQuestion {
 public:
  // None: there is no ad. Capped: there are no more for this player. Silent: the network never answers.
  enum class Outcome { Watch, Leave, Fail, None, Capped, Silent };

  // If set, decides every ad at once.
  std::optional<Outcome> Preset;
  // The player has watched an ad to its end. The network's server then asks the backend for his reward.
  Event<const std::string&, const std::string&> Watched;  // the user's id and the placement

  bool IsAsked() const override { return _placement.has_value(); }
  std::string Question() const override;
  std::vector<std::string> Answers() const override;
  void Answer(std::size_t index) override;
  // Ends the question.
  void Decide(Outcome outcome);

  void SetUserId(const std::string& userId) override { _userId = userId; }
  void SetMetaData(const std::string&, const std::string&) override {}
  void SetConsent(bool) override {}
  void Init(const std::string& appKey, const std::vector<std::string>& adUnits) override;
  void OnApplicationPause(bool) override {}
  bool IsRewardedVideoPlacementCapped(const std::string&) override { return Preset == Outcome::Capped; }
  bool IsRewardedVideoAvailable() override { return Preset != Outcome::None; }
  void ShowRewardedVideo(const std::string& placement) override;
  void LoadInterstitial() override;
  bool IsInterstitialPlacementCapped(const std::string&) override { return Preset == Outcome::Capped; }
  bool IsInterstitialReady() override { return false; }
  void ShowInterstitial(const std::string&) override {}

 private:
  void TellLater(Action action);
  void TellAvailability();

  std::string _userId;
  std::optional<std::string> _placement;  // of the ad that covers the client
};

}  // namespace qs::sandbox
