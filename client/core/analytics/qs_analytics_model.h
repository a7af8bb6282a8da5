/*
 * Offers calls for game events, with empty bodies as the default. An implementation overrides what
 * it reports, and a call it leaves out does nothing and gives no error. A new event therefore
 * compiles without touching the implementations, and the compiler won't point out one that lacks
 * it.
 */
#pragma once

#include <string>

#include "client/core/analytics/analytics_model.h"

namespace qs::tutorials {
// Declared without enumerators, which works because a scoped enum has int as its underlying type
// by default. Callers that name an enumerator need the full definition.
enum class TutorialEvent;
}

namespace qs::analytics {

// Events specific to this game that belong to no feature with its own analytics model.
class IQsAnalyticsModel : public IAnalyticsModel {
 public:
  virtual void LogAudioToggled(const std::string& soundType, bool isEnabled) {}
  virtual void LogPlayerNoticeShown(int noticeId) {}
  // Both are strings, so swapping device and user locale compiles unnoticed.
  virtual void LogLocalisationUpdate(const std::string& deviceLocale, const std::string& userLocale) {}
  virtual void LogResponsiblePlayClicked() {}
  virtual void LogNoSaleDataClicked() {}
  virtual void LogExitGameRequested() {}
  virtual void LogExitedFromGame() {}
  virtual void LogReturnedToGame() {}
  virtual void LogMissionsFromRewards() {}
  virtual void LogMissionsFromLeaderboard() {}
  virtual void LogLeaderboardFromRewards() {}
  virtual void LogLeaderboardFromMissions() {}
  virtual void LogRewardsFromMissions() {}
  virtual void LogRewardsFromLeaderboard() {}
  virtual void LogMissionsFromNewSeason() {}
  virtual void LogMissionsFromTopbar() {}
  virtual void LogRewardsFromTopbar() {}
  virtual void LogProfileFromTopbar() {}
  virtual void LogAchievementsShown() {}
  virtual void LogProfileTabFromProfileShown() {}
  virtual void LogSettingsShown() {}
  virtual void LogBadgeShown() {}
  virtual void LogSlotInfoShown() {}
  virtual void LogPiggyBankShown(const std::string& location) {}
  virtual void LogSeasonCloseEvent() {}
  virtual void LogBonusSkippedCompleted(const std::string& bonusType) {}
  virtual void LogTutorialShownEvent(tutorials::TutorialEvent tutorialEvent, const std::string& location) {}
  // Takes the arguments of the shown event plus the state of the skip option, so the two can be
  // matched by tutorial and location.
  virtual void LogTutorialDismissed(tutorials::TutorialEvent tutorialEvent, const std::string& location,
                                    bool isSkipTutorialChecked) {}
  virtual void LogDisplayAdOpened() {}
  virtual void LogDisplayAdClosed() {}
  virtual void LogDisplayAdCancelled() {}
  virtual void LogDisplayAdForceClosed() {}
  virtual void LogDisplayAdFailed() {}
  virtual void LogDisplayAdCompleted() {}
  virtual void LogDisplayAdNoneAvailable() {}
  virtual void LogDisplayAdRewarded() {}
};

}  // namespace qs::analytics
