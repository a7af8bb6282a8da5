/*
 * Turns what the player does on the game's screens into analytics events. The view events go
 * through LogView, which gives them the same item, while the tutorial events carry the shown page
 * as the item id.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::golden_cases {

class GoldenCasesAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  // OpenGoldenCasesCommand calls this once it has opened the main screen, but not for a blank
  // location.
  void LogOpened(const std::string& location) { LogView("feature_view_clicked", location); }
  void LogViewOpened(const std::string& location) { LogView("feature_view_opened", location); }
  void LogClosed() { LogView("feature_view_closed", "Lobby"); }
  void LogTutorialOpen(const std::string& location, const std::string& page) {
    LogEventWithLocation("tutorial_displayed", location, {.ItemType = "tutorial_tab", .ItemId = page});
  }
  void LogTutorialClosed(const std::string& location, const std::string& page) {
    LogEventWithLocation("tutorial_closed", location, {.ItemType = "tutorial_tab", .ItemId = page});
  }
  void LogRewardAnimationSkipped() { LogEventWithLocation("animation_skipped", "reward_chase_view"); }

 private:
  void LogView(const char* actionType, const std::string& location) {
    LogEventWithLocation(actionType, location, {.ItemType = "view_name", .ItemId = "golden_cases_view"});
  }
};

}  // namespace qs::golden_cases
