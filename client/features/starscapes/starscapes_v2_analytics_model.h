/*
 * Turns what happens in Starscapes into named analytics events, each method logging one event
 * through the base class. Ids and ranks are sent as text, with an item type that tells how to read
 * them.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::starscapes {

// Analytics events for Starscapes.
class StarscapesV2AnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogStarscapesButtonClickedEvent(const std::string& sourceLocation) {
    LogEventWithLocation("starscapes_button_clicked_lobby", sourceLocation);
  }
  void LogStarscapesViewed(const std::string& sourceLocation) {
    LogEventWithLocation("starscapes_viewed", sourceLocation);
  }
  void LogStarscapesRankViewed(int rankLevel) {
    LogEvent("starscapes_rank_viewed", {.ItemType = "rank_level", .ItemId = std::to_string(rankLevel)});
  }
  void LogStarscapesSectorViewed(int sectorId) { LogEvent("starscapes_sector_viewed", Sector(sectorId)); }
  // Shares its event name with LogStarscapesSectorViewed, and the completed events are paired in
  // the same way. Only the custom argument added by RevivedConstellation tells the two apart, so
  // without it constellation ids would be taken for sector ids.
  void LogStarscapesRevivedConstellationViewed(int constellationId) {
    LogEvent("starscapes_sector_viewed", RevivedConstellation(constellationId));
  }
  void LogStarscapesRevivedConstellationCompleted(int constellationId) {
    LogEvent("starscapes_sector_completed", RevivedConstellation(constellationId));
  }
  void LogStarscapesSectorCompleted(int sectorId) { LogEvent("starscapes_sector_completed", Sector(sectorId)); }
  // The location is fixed, so callers have nothing to pass.
  void LogStarscapesV2CloseEvent() { LogEventWithLocation("starscapes_closed", "Nonlinear"); }

 private:
  static analytics::EventDetails Sector(int id) { return {.ItemType = "id", .ItemId = std::to_string(id)}; }
  static analytics::EventDetails RevivedConstellation(int id) {
    return {.ItemType = "id", .ItemId = std::to_string(id), .CustomArguments = {{"additional_data", "true"}}};
  }
};

}  // namespace qs::starscapes
