#pragma once

#include <cstdint>

#include "client/core/app/ab_test_model.h"

// What the variants of each experiment mean for the client.
namespace qs::app {

struct ServerBusyAbExperiment {
  static bool ShouldHaveServerBusyDelay(const AbTests& tests);
  static bool ShouldHaveServerBusyPopup(const AbTests& tests);
};

struct AgeVerificationAbExperiment {
  using Parameters = std::vector<std::shared_ptr<api::init::IAbTestParameter>>;

  // Returns whether the player may choose. Fills in the parameters for every variant.
  static bool GetAgeGateType(const AbTests& tests, Parameters& parameters);
};

struct AnrsNeverSleepAbExperiment {
  static bool EnableNeverSleep(const AbTests& tests);
};

struct ApplicationObserverAbExperiment {
  // "enabled_with_threshold-5000" also sets a threshold, in milliseconds.
  static bool IsApplicationObserverEnabled(const AbTests& tests, std::int64_t& threshold);
};

struct CharmsAbExperiment {
  // Also true for a player who is not in the experiment.
  static bool IsCharmsExperimentEnabled(const IABTestModel& model);
};

struct CrmInboxAbExperiment {
  static bool IsCrmInboxExperimentEnabled(const IABTestModel& model);
};

struct DailySupremeSpinAbExperiment {
  static bool IsMultiplierWheelEnabled(const IABTestModel& model);
};

struct GameTileAbExperiment {
  static bool IsFastPlayEnabled(const AbTests& tests);
};

struct IdfaAbExperiment {
  static bool IsIdfaOnStartupEnabled(const AbTests& tests);
  static bool IsIdfaOnStartupRich(const AbTests& tests);
};

struct InteractionAnalyticsAbExperiment {
  static bool IsInteractionAnalyticsEnabled(const AbTests& tests, bool& hasStackTraces);
};

struct MessagingManualHandlingExperiment {
  // Whether the push channel closes while the application is in the background.
  static bool IsMessagingManualHandlingEnabled(const AbTests& tests);
};

struct MobileMetricsAbExperiment {
  static bool IsMobileMetricsEnabled(const AbTests& tests);
  static float GetMobileMetricsDuration(const AbTests& tests);
};

struct MuteOrStopAudioAbExperiment {
  static bool ShouldStopAudio(const AbTests& tests);
  static bool ShouldMuteAudio(const AbTests& tests);
  static bool ShouldPauseAudio(const AbTests& tests);
};

struct NewRelicAssetBundleAbExperiment {
  static bool IsNewRelicAssetBundleEnabled(const AbTests& tests);
};

struct PiggyBankStampsAbExperiment {
  static bool IsPiggyBankStampsEnabled(const AbTests& tests);
};

struct PremiumMissionExperiment {
  static bool IsPremiumMissionEnabled(const IABTestModel& model);
};

struct SeasonalChallengesAbExperiment {
  static bool IsSeasonalChallengesEnabled(const IABTestModel& model);
};

struct ShopNotificationsAbExperiment {
  static bool AreShopNotificationsEnabled(const AbTests& tests);
};

struct TopBarAbExperiment {
  static bool IsTopBarRedesignEnabled(const IABTestModel& model);
};

}  // namespace qs::app
