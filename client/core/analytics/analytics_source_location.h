/*
 * Keeps location texts in one place, so that callers such as LogGameTilesReorganizedEvent pass a
 * constant instead of a literal. The texts go to the event log unchanged, so editing one changes
 * what is logged. They are C strings: compare their contents, since == compares addresses.
 */
#pragma once

namespace qs::analytics {

// The screens that a player can navigate from, as named in the backend's event log.
struct AnalyticsSourceLocation {
  static constexpr const char* Unknown = "unknown";
  static constexpr const char* ZarnelWheel = "zarnel_wheel";
  // Differs from LobbyLowerCase only in case. The two are separate texts in the log, so one can't
  // stand in for the other.
  static constexpr const char* Lobby = "Lobby";
  static constexpr const char* LobbyLowerCase = "lobby";
  static constexpr const char* LobbyBottomBar = "lobby_bottom_bar";
  static constexpr const char* LobbyBottomBarExpanded = "lobby_bottom_bar_expanded";
  static constexpr const char* PaymentResumption = "PaymentResumption";
  static constexpr const char* MissionBottomBar = "mission_bottom_bar";
  static constexpr const char* MissionTopBar = "mission_top_bar";
  static constexpr const char* MissionZarnelTopBar = "mission_zarnel_top_bar";
  static constexpr const char* MissionHub = "mission_hub";
  static constexpr const char* MissionHubDaily = "mission_hub_daily";
  static constexpr const char* MissionHubSpecial = "mission_hub_special";
  static constexpr const char* MissionHubBoltOn = "mission_hub_bolton";
  static constexpr const char* MissionBomPopup = "mission_bom_popup";
  static constexpr const char* SuperZarnelWheel = "super_zarnel_wheel";
  static constexpr const char* TopBar = "topbar";
  static constexpr const char* JackpotTower = "jackpot_tower";
  static constexpr const char* CrmTile = "crm_tile";
};

}  // namespace qs::analytics
