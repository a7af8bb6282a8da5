/*
 * Turns backend flags into typed settings. Each concrete type passes its flag's name to the
 * FeatureSetting constructor and fills its fields in SetData, for which the base class offers
 * typed parameter readers. Consumers ask IFeatureFlagsModel::GetSetting for a type, not for a
 * name, and receive it as const. The defaults in the fields hold until SetData changes them.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "api/init/forward.h"

namespace qs::app {

// A feature's settings, read from the flag with the same name.
class IFeatureSetting {
 public:
  virtual ~IFeatureSetting() = default;
  virtual std::string_view Id() const = 0;
  // Takes the whole flag, so a setting can use the flag's state as well as its parameters.
  virtual void SetData(const api::init::FeatureFlag& flag) = 0;
};

// Leaves SetData abstract, so a new setting must say how it reads its flag.
class FeatureSetting : public IFeatureSetting {
 public:
  std::string_view Id() const override { return _id; }

 protected:
  // The text is not copied, so it must outlive the object. The types below pass string literals,
  // which do.
  explicit FeatureSetting(std::string_view id) : _id(id) {}

  // Nullopt if the first parameter with that name has another type.
  static std::optional<int> GetIntParameter(const api::init::FeatureFlag& flag, std::string_view name);
  static std::optional<float> GetFloatParameter(const api::init::FeatureFlag& flag, std::string_view name);
  static std::optional<std::string> GetStringParameter(const api::init::FeatureFlag& flag, std::string_view name);

 private:
  const std::string_view _id;
};

// GetSetting finds a setting by a dynamic cast and returns the first match. As this type and those
// below are final, a request for one cannot return another.
struct AdsRotationDurationFeatureSetting final : FeatureSetting {
  AdsRotationDurationFeatureSetting() : FeatureSetting("feature_ads_orientation_delay") {}
  void SetData(const api::init::FeatureFlag& flag) override;

  float Delay = 0;
};

struct RewardedAdsWaitSettings final : FeatureSetting {
  RewardedAdsWaitSettings() : FeatureSetting("rewarded_ads_wait_timeout") {}
  void SetData(const api::init::FeatureFlag& flag) override;

  // False by default, so an object that has not been given a flag reads as switched off.
  bool IsEnabled = false;
  float WaitDuration = 0;  // seconds
  float CooldownDuration = 0;
};

struct GoldenCasesGracePeriodSettings final : FeatureSetting {
  GoldenCasesGracePeriodSettings() : FeatureSetting("golden_case") {}
  void SetData(const api::init::FeatureFlag& flag) override;

  bool IsEnabled = false;
  // Whole seconds, unlike the float durations of RewardedAdsWaitSettings.
  int WaitDurationInSeconds = 0;
};

struct WebsocketLogSettings final : FeatureSetting {
  WebsocketLogSettings() : FeatureSetting("log_websocket_connect_failure") {}
  void SetData(const api::init::FeatureFlag& flag) override;

  bool IsEnabled = false;
  int ThresholdDuration = 0;
};

struct VantorWebsocketSettings final : FeatureSetting {
  VantorWebsocketSettings() : FeatureSetting("vantor_websocket_implementation") {}
  void SetData(const api::init::FeatureFlag& flag) override;

  bool IsEnabled = false;
  // Kept as text, so compare with characters of an account's id, not with numbers.
  std::vector<std::string> SupportedAccountLastDigits;
};

struct SeasonEndUncollectedRewardSetting final : FeatureSetting {
  SeasonEndUncollectedRewardSetting() : FeatureSetting("uncollected_season_reward") {}
  void SetData(const api::init::FeatureFlag& flag) override;

  float Delay = 0;
};

struct AgeStoreFeatureSettings final : FeatureSetting {
  AgeStoreFeatureSettings() : FeatureSetting("platform_validation") {}
  void SetData(const api::init::FeatureFlag& flag) override;

  bool IsEnabled = false;
  // An int cannot tell an absent value from a real 0; SetData can, because GetIntParameter returns
  // an optional.
  int CustomResponse = 0;
};

}  // namespace qs::app
