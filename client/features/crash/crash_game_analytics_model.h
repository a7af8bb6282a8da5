/*
 * Reports clicks on the crash game's lobby icon for analytics.
 */
#pragma once

namespace qs::crash {

class ICrashGameAnalyticsModel {
 public:
  virtual ~ICrashGameAnalyticsModel() = default;
  virtual void LogCrashGameLobbyIconClicked() = 0;
};

}  // namespace qs::crash
