#pragma once

#include <string>

namespace qs::lobby {
struct RefilledGroupGameTileInformation;
}

namespace qs::analytics {

// The backend's events common to all game clients. The methods default to no-ops, so a fake overrides only what it
// needs.
class IAnalyticsModel {
 public:
  virtual ~IAnalyticsModel() = default;

  virtual void LogLobbyReady() {}  // logged only once after a start
  virtual void LogAssetsGameFailed(int internalGameId) {}
  virtual void LogAssetsCommonFailed(const std::string& error) {}
  virtual void LogLobbyLoaded() {}
  virtual void LogCabinetSelected(int internalGameId, int gameTilePositionIndex) {}
  virtual void LogIntercomHistoryOpen() {}
  virtual void LogApplicationBackgrounded() {}
  virtual void LogApplicationForegrounded() {}
  virtual void LogCatalogOpened(const std::string& catalogueId, const std::string& location = {}) {}
  virtual void LogCatalogClosed(const std::string& catalogueId) {}
  virtual void LogPaymentResumptionStarted() {}
  virtual void LogFeedbackFormOpened(const std::string& source) {}
  virtual void LogHandledErrorShown(const std::string& errorId) {}
  virtual void LogGameTilesReorganizedEvent(const lobby::RefilledGroupGameTileInformation& information) {}
};

}  // namespace qs::analytics
