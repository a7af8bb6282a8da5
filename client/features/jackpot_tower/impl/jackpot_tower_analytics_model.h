/*
 * Declares the analytics calls of the tower. The lobby icon click is the one that overrides
 * IJackpotTowerAnalyticsModel, so callers of the others need this class itself. Calls with a fixed
 * name and no data are defined in place, and the rest in the source file.
 */
#pragma once

#include <string>

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/features/jackpot_tower/jackpot_tower_analytics_model.h"

namespace qs::jackpot_tower {

class JackpotTowerAnalyticsModel final : public analytics::AbstractAnalyticsModel, public IJackpotTowerAnalyticsModel {
 public:
  void LogLobbyIconClicked() override { LogEvent("jackpot_tower_lobby_icon_clicked"); }
  // An empty location is the current one.
  void LogFeatureAccessPopupOpened(const std::string& location);
  void LogFeatureAccessPopupPlayClicked() { LogEvent("jackpot_tower_play_button_clicked"); }
  void LogMainViewOpened(int replayCount);
  void LogGiveUpPopupShown(int currentFloor);
  void LogGiveUpConfirmed(int currentFloor);
  void LogRetryConfirmed(int retryCount);
  void LogTutorialOpened(const std::string& location);
  void LogTutorialClosed(const std::string& location);
  void LogTutorialSkipped(int step);
};

}  // namespace qs::jackpot_tower
