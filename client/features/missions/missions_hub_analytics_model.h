#pragma once

#include <string>

namespace qs::missions {

class IMissionsHubAnalyticsModel {
 public:
  virtual ~IMissionsHubAnalyticsModel() = default;

  // With an empty location, the first two events carry the place where the player is, and the others none.
  virtual void LogMissionsHubFeatureViewClicked(const std::string& itemId, const std::string& location) = 0;
  virtual void LogMissionsHubFeatureViewOpened(const std::string& location) = 0;
  virtual void LogMissionsHubFeatureViewClosed(const std::string& location) = 0;
  virtual void LogMissionsHubZarnelMilestoneCollected(const std::string& location) = 0;
  virtual void LogMissionsHubSeasonalChallengesCollected(const std::string& location) = 0;
  virtual void LogMissionsHubMissionPlayInteraction(const std::string& eventType, const std::string& sourceLocation,
                                                    const std::string& gameName, int gameId) = 0;
};

}  // namespace qs::missions
