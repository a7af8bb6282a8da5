/*
 * Interface through which a click on the lobby's icon is logged.
 */
#pragma once

namespace qs::jackpot_tower {

class IJackpotTowerAnalyticsModel {
 public:
  virtual ~IJackpotTowerAnalyticsModel() = default;
  virtual void LogLobbyIconClicked() = 0;
};

}  // namespace qs::jackpot_tower
