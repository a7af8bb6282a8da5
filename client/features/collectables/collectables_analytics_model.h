/*
 * Turns the player's steps around collectables into analytics events. The public methods choose an
 * event name and hand over to a few shared builders: events about a season carry its id as the
 * item, and trade events carry the duplicate balance. The variants without a season reuse the
 * normal ones with a reserved id, so both kinds of event have the same shape. No state is kept
 * here between calls.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::collectables {

// Analytics events for albums, cards and card trading.
class CollectablesAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogCollectablesButtonClickedEventFromLobby(int seasonId, const std::string& sourceLocation) {
    LogEventWithLocation("collectable_button_clicked_lobby", sourceLocation, OfSeason(seasonId));
  }
  void LogCollectablesButtonClickedEventFromRewardPackLocation(int seasonId) {
    LogEvent("collectable_button_clicked_reward_pack", OfSeason(seasonId));
  }
  void LogCollectablesButtonClickedEventFromLobbyNoSeason(const std::string& sourceLocation) {
    LogCollectablesButtonClickedEventFromLobby(kNoSeason, sourceLocation);
  }
  void LogCollectablesButtonClickedEventFromRewardPackLocationNoSeason() {
    LogCollectablesButtonClickedEventFromRewardPackLocation(kNoSeason);
  }
  void LogRevealAllCardsButtonClicked(int seasonId, int cardsOpened) {
    // Starts from the season's details and adds the count, so the season stays the item and the
    // number of cards is its argument.
    auto details = OfSeason(seasonId);
    details.ArgumentType = "revealed_card_count";
    details.ArgumentChange = cardsOpened;
    LogEvent("collectable_reveal_all_button_clicked", std::move(details));
  }
  void LogRevealAllCardsButtonClickedNoSeason(int cardsOpened) {
    LogRevealAllCardsButtonClicked(kNoSeason, cardsOpened);
  }
  void LogTradeViewOpenedEvent(std::int64_t duplicateBalance, int albumId,
                               std::int64_t timeUntilNextTradeInTotalSeconds) {
    LogTrade("trade_view_opened", duplicateBalance, albumId, timeUntilNextTradeInTotalSeconds);
  }
  void LogTradeViewCloseEvent(std::int64_t duplicateBalance, int albumId,
                              std::int64_t timeUntilNextTradeInTotalSeconds) {
    LogTrade("trade_view_closed", duplicateBalance, albumId, timeUntilNextTradeInTotalSeconds);
  }
  void LogCollectablesClosedEvent() { LogEvent("collectable_closed"); }
  void LogCollectablesViewedEvent(const std::string& sourceLocation) {
    // An empty location is left out of the event instead of being sent as an empty value.
    if (sourceLocation.empty()) return LogEvent("collectables_viewed");
    LogEventWithLocation("collectables_viewed", sourceLocation);
  }

 private:
  // Sent as the text "-1" in the item id, so events without a season can be told apart by that
  // value alone.
  static constexpr int kNoSeason = -1;

  static analytics::EventDetails OfSeason(int seasonId) {
    return {.ItemType = "season_id", .ItemId = std::to_string(seasonId)};
  }
  // The album id travels as the event's location, since the item already holds the balance. Album
  // 5 with a balance of 120 and 3600 seconds to wait gives location "5", item id "120" and new
  // value 3600.
  void LogTrade(const char* actionType, std::int64_t duplicateBalance, int albumId, std::int64_t secondsUntilNext) {
    LogEventWithLocation(actionType, std::to_string(albumId),
                         {.ItemType = "duplicate_balance",
                          .ItemId = std::to_string(duplicateBalance),
                          .ArgumentType = "time_until_next_trade",
                          .ArgumentNewValue = secondsUntilNext});
  }
};

}  // namespace qs::collectables
