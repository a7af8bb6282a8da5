/*
 * Holds the strings that name bonus kinds to the backend, and the subtype that stands in when a
 * bonus has none, so that requests and store lookups share one spelling. The constants need no
 * object and have no state. A lookup by type and subtype takes one string from each struct.
 */
#pragma once

namespace qs::bonuses {

// The backend's names for the kinds of bonus.
struct BonusType {
  // With auto these are plain const char pointers, so == between two of them compares addresses,
  // not text. Compare with a std::string, such as a record's Type, or make one first.
  static constexpr auto CashbackBonus = "cashback_bonus";
  static constexpr auto ClubParticipationBonus = "club_participation_bonus";
  static constexpr auto DailyBonus = "daily_bonus";
  static constexpr auto DailyReturnBonus = "daily_return_bonus";  // such a record has the type DailyBonus
  static constexpr auto DailyRewardBonus = "daily_reward_bonus";
  static constexpr auto FacebookConnectBonus = "facebook_connect_bonus";
  static constexpr auto FreeSpinBonus = "free_spin_bonus";
  static constexpr auto FriendsBonus = "friends_bonus";
  static constexpr auto FriendsReferralBonus = "friends_referral_bonus";
  static constexpr auto InstantRewardBonus = "instant_reward_bonus";
  static constexpr auto ItemConsumeBonus = "item_consume_bonus";
  static constexpr auto ItemUnlockBonus = "item_unlock_bonus";
  static constexpr auto LevelUpBonus = "level_up_bonus";
  static constexpr auto ManualOtherBonus = "manual_other_bonus";
  static constexpr auto ManualVipDiscretionaryBonus = "manual_vip_discretionary_bonus";
  static constexpr auto ManualVipWeeklyBonus = "manual_vip_weekly_bonus";
  static constexpr auto MiniBonus = "mini_bonus";
  static constexpr auto OutOfCoinsBonus = "out_of_coins_bonus";
  static constexpr auto PeriodicBonus = "periodic_bonus";
  static constexpr auto RangeRewardBonus = "range_reward_bonus";
  static constexpr auto SocialConnectBonus = "social_connect_bonus";
  static constexpr auto SpinWheelBonus = "spin_wheel_bonus";
  static constexpr auto TimeBonus = "time_bonus";
  static constexpr auto TurboRewardBonus = "turbo_reward_bonus";
  static constexpr auto UnknownBonus = "unknown_bonus";
  static constexpr auto ZarnelBonus = "zarnel_bonus";
  // Because of that spelling, this constant does not equal the Type of such a record.
  static constexpr auto ZarnelHeadStartBonus = "zarnel_head_start_bonus";  // records say "zarnel_headstart_bonus"
};

// Pass this constant rather than an empty string when a bonus has no subtype.
struct BonusSubTypes {
  // The store files a bonus that has no subtype under this one.
  static constexpr auto DefaultBonusSubType = "general";
};

}  // namespace qs::bonuses
