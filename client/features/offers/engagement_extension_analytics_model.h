#pragma once

#include <string>

namespace qs::offers {

// Reports the popups that a player who is low on coins sees.
class IEngagementExtensionAnalyticsModel {
 public:
  static constexpr const char* ItemIdBonusReady = "loc_bonus_ready";
  static constexpr const char* ItemIdMilestones = "loc_zarnel_milestones";
  static constexpr const char* ItemIdBoth = "loc_bonus_ready_zarnel_milesones";  // the backend expects this spelling
  static constexpr const char* ItemIdLegacy = "loc_legacy";
  static constexpr const char* ItemIdFreeCoins = "loc_free_coins";
  static constexpr const char* ItemIdLowerBet = "loc_lower_bet";
  static constexpr const char* ItemIdZarnelStrikes = "loc_zarnel_strikes";
  static constexpr const char* ItemIdOrbs = "loc_orbs";

  static constexpr const char* ArgumentShop = "shop";
  static constexpr const char* ArgumentBonusReady = "bonus_ready";
  static constexpr const char* ArgumentMilestones = "zarnel_milestones";
  static constexpr const char* ArgumentZarnelStrikes = "zarnel_strikes";
  static constexpr const char* ArgumentLowerBet = "lower_bet";
  static constexpr const char* ArgumentLobby = "lobby";
  static constexpr const char* ArgumentOrbs = "orbs";

  virtual ~IEngagementExtensionAnalyticsModel() = default;
  virtual void LogLowOnCoinsPopupShown(std::string itemId) = 0;
  virtual void LogLowOnCoinsPopupClosed() = 0;
  virtual void LogZarnelMilestonesViewOpened() = 0;
  virtual void LogLowOnCoinsPopupButtonClicked(std::string itemId, std::string buttonId) = 0;
};

}  // namespace qs::offers
