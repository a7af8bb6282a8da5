/*
 * Turns what happens in the tower into named analytics events, sent through the inherited LogEvent
 * and LogEventWithLocation. Replay counts travel as the new value of an argument, floors and retry
 * counts as its change. The tutorial events carry no argument and put their detail into the
 * location.
 */
#include "client/features/jackpot_tower/impl/jackpot_tower_analytics_model.h"

#include "client/core/analytics/analytics_source_location.h"

namespace qs::jackpot_tower {

using analytics::AnalyticsSourceLocation;

void JackpotTowerAnalyticsModel::LogFeatureAccessPopupOpened(const std::string& location) {
  static constexpr const char* kOpened = "jackpot_tower_event_screen_opened";
  // An empty location is left out of the event instead of being sent as an empty text.
  if (location.empty()) return LogEvent(kOpened);
  LogEventWithLocation(kOpened, location);
}

void JackpotTowerAnalyticsModel::LogMainViewOpened(int replayCount) {
  static constexpr int kNoReplays = -1;
  // A count of 0 is sent as -1, while 3 stays 3. Whoever reads this event has to take -1 as no
  // replays.
  LogEvent("jackpot_tower_entry",
           {.ArgumentType = "replay_count", .ArgumentNewValue = replayCount == 0 ? kNoReplays : replayCount});
}

void JackpotTowerAnalyticsModel::LogGiveUpPopupShown(int currentFloor) {
  LogEventWithLocation("jackpot_tower_give_up_shown", AnalyticsSourceLocation::JackpotTower,
                       {.ArgumentType = "floor", .ArgumentChange = currentFloor});
}
void JackpotTowerAnalyticsModel::LogGiveUpConfirmed(int currentFloor) {
  LogEventWithLocation("jackpot_tower_give_up_confirmed", AnalyticsSourceLocation::JackpotTower,
                       {.ArgumentType = "floor", .ArgumentChange = currentFloor});
}
void JackpotTowerAnalyticsModel::LogRetryConfirmed(int retryCount) {
  // The event name lacks the tower prefix that the others have, so only the location ties it to
  // this feature.
  LogEventWithLocation("retry_confirmed", AnalyticsSourceLocation::JackpotTower,
                       {.ArgumentType = "retry_count", .ArgumentChange = retryCount});
}

void JackpotTowerAnalyticsModel::LogTutorialOpened(const std::string& location) {
  LogEventWithLocation("jackpot_tower_tutorial_opened", location);
}
void JackpotTowerAnalyticsModel::LogTutorialClosed(const std::string& location) {
  LogEventWithLocation("jackpot_tower_tutorial_closed", location);
}
void JackpotTowerAnalyticsModel::LogTutorialSkipped(int step) {
  // The step takes the place of the location, so step 2 arrives as the text "2".
  LogEventWithLocation("jackpot_tower_tutorial_skipped", std::to_string(step));
}

}  // namespace qs::jackpot_tower
