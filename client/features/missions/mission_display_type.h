/*
 * Holds the texts that Mission::DisplayType is compared with to tell the kinds of missions apart.
 * They must match exactly, including singular or plural endings.
 */
#pragma once

namespace qs::missions {

// The backend's names for the kinds of missions.
struct MissionDisplayType {
  static constexpr const char* PremiumMission = "premium_missions";
  static constexpr const char* DailyMission = "daily_mission";
  static constexpr const char* SeasonalChallengeMission = "seasonal_challenge_mission";
  static constexpr const char* SeasonalChallenge = "seasonal_challenge";
  static constexpr const char* MissionChase = "mission_chase";
  static constexpr const char* TiersFrenzyMission = "tiers_frenzy_missions";
  static constexpr const char* ZarnelStrike = "zarnel_strike";
  static constexpr const char* ProgressPack = "mission_pack";
  // The text can differ entirely from the constant's name, so search for both. Compare these with
  // a std::string, since == between two char pointers compares addresses.
  static constexpr const char* LabOverdrive = "collectables_frenzy";
  static constexpr const char* PersistentLabOverdrive = "persistent_frenzy_missions";
  static constexpr const char* RollingOffer = "rolling_offer";
  static constexpr const char* PersistenceV3 = "persistent";
  static constexpr const char* PersistenceV4 = "space_map";
  static constexpr const char* PersistenceV4CaveExplorer = "cave_map";
};

}  // namespace qs::missions
