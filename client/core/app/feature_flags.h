/*
 * Names of backend flags, to be passed to the lookups of IFeatureFlagsModel. A name that the
 * backend does not send counts as an unknown flag, so a typing error here shows up as a feature
 * that stays off, not as an error.
 */
#pragma once

#include <string_view>

namespace qs::app {

// Flags that several features use.
struct FeatureFlags {
  static constexpr std::string_view ShowDiamonds = "feature_show_diamonds_tab_in_shop";
  static constexpr std::string_view ShowOrbsInShop = "feature_show_orbs_tab_in_shop";
  static constexpr std::string_view ShowZappySectionInOrbsShop = "feature_show_zappy_promo_on_orbs_tab";
  static constexpr std::string_view ShowNotificationInShop = "feature_shop_notifications";
  static constexpr std::string_view ShowSeasonalChallenges = "feature_seasonal_challenges";
  // Not every name starts with "feature_", so the text cannot be derived from a pattern and must
  // be copied exactly.
  static constexpr std::string_view ShowDailySupremeSpin = "daily_wheel_flag";
  static constexpr std::string_view CrmInSlot = "feature_crm_in_slots";
  static constexpr std::string_view EnableAndroidPerformanceTuner = "feature_android_performance_tuner";
  static constexpr std::string_view JackpotTower = "feature_jackpot_tower";
  static constexpr std::string_view ShowDailyDiamondRespin = "daily_respin_with_diamonds";
  static constexpr std::string_view SpinToWinNextGen = "feature_s2w_nextgen";
  static constexpr std::string_view NewVipAssets = "intercom_new_vip";
  static constexpr std::string_view FrenzySlotButton = "frenzy_slot_button";
};

}  // namespace qs::app
