/*
 * Maps what happened in the client to an action type and the generic fields of an event, such as
 * "game" in ItemType and the game's id in ItemId. LogEvent uses the player's current location,
 * while LogEventWithLocation replaces it for one event. Fields that a method doesn't set keep
 * their defaults, so ArgumentNewValue is the coin balance unless it is given.
 */
#include "client/core/analytics/impl/qs_analytics_model.h"

#include "base/log/log.h"
#include "base/text.h"
#include "client/core/analytics/analytics_source_location.h"
#include "client/core/analytics/refilled_group_game_tile_information.h"
#include "client/core/network/network_reachability.h"

namespace qs::analytics {

void QsAnalyticsModel::LogLobbyReady() {
  if (_isLobbyReadySent) return;
  // Set before the event is logged, so a repeated call can't log a second one.
  _isLobbyReadySent = true;
  LogEvent("lobby_ready");
}

void QsAnalyticsModel::LogAssetsGameFailed(int internalGameId) {
  LogEvent("assets_game_failed", {.ItemType = "game", .ItemId = std::to_string(internalGameId)});
}

void QsAnalyticsModel::LogAssetsCommonFailed(const std::string& error) {
  LogEvent("assets_common_failed", {.ItemType = "error", .ItemId = error});
}

void QsAnalyticsModel::LogCabinetSelected(int internalGameId, int gameTilePositionIndex) {
  // The index starts at 0 and the logged position at 1, so the first tile gives "lobby/1".
  LogEventWithLocation("cabinet_clicked", "lobby/" + std::to_string(gameTilePositionIndex + 1),
                       {.ItemType = "game", .ItemId = std::to_string(internalGameId)});
}

void QsAnalyticsModel::LogCatalogOpened(const std::string& catalogueId, const std::string& location) {
  const EventDetails details{.ItemType = "catalogue", .ItemId = catalogueId};
  // A blank location falls back to the player's current one. Passed on, a text of spaces would be
  // logged as it is, and an empty one would log no location.
  if (Trim(location).empty()) return LogEvent("catalogue_open", details);
  LogEventWithLocation("catalogue_open", location, details);
}

void QsAnalyticsModel::LogCatalogClosed(const std::string& catalogueId) {
  LogEvent("catalogue_closed", {.ItemType = "catalogue", .ItemId = catalogueId});
}

void QsAnalyticsModel::LogFeedbackFormOpened(const std::string& source) {
  LogEvent("feedback_form_open", {.ItemType = "source", .ItemId = source});
}

void QsAnalyticsModel::LogHandledErrorShown(const std::string& errorId) {
  LogEvent("error_popup_shown", {.ItemType = "error", .ItemId = errorId});
}

void QsAnalyticsModel::LogGameTilesReorganizedEvent(const lobby::RefilledGroupGameTileInformation& information) {
  // The count goes into ArgumentChange. ArgumentNewValue isn't set and so still holds the coin
  // balance.
  LogEventWithLocation("grouping_pulled_fallback_games", AnalyticsSourceLocation::Lobby,
                       {.ItemType = "subcategory_id",
                        .ItemId = information.ContentGroupId,
                        .ArgumentType = "pulled_fallback_games",
                        .ArgumentChange = information.FilledGameTilesCount,
                        .AdditionalData = information.GameTileNames});
}

void QsAnalyticsModel::LogAudioToggled(const std::string& soundType, bool isEnabled) {
  // The item id holds the state as "1" or "0", and the argument type tells which sound it belongs
  // to.
  LogEvent("audio", {.ItemType = "enabled", .ItemId = isEnabled ? "1" : "0", .ArgumentType = soundType});
}

void QsAnalyticsModel::LogPlayerNoticeShown(int noticeId) {
  LogEvent("notice_shown", {.ItemType = "notice_shown", .ItemId = std::to_string(noticeId)});
}

void QsAnalyticsModel::LogLocalisationUpdate(const std::string& deviceLocale, const std::string& userLocale) {
  // Both locales go into item fields: for a device in "de" and a user in "en", the type is "de"
  // and the id "en".
  LogEvent("locale_update", {.ItemType = deviceLocale, .ItemId = userLocale});
}

void QsAnalyticsModel::LogPiggyBankShown(const std::string& location) {
  // Tested here because LogEventWithLocation takes an empty text as no location, while LogEvent
  // uses the current one.
  if (location.empty()) return LogEvent("ui_piggy_bank_shown");
  LogEventWithLocation("ui_piggy_bank_shown", location);
}

void QsAnalyticsModel::LogBonusSkippedCompleted(const std::string& bonusType) {
  LogEvent("bonus_skip", {.ItemType = "bonus_type", .ItemId = bonusType});
}

// The tutorial is left out because this event has never included it.
void QsAnalyticsModel::LogTutorialShownEvent(tutorials::TutorialEvent, const std::string& location) {
  // Passed as a detail, an empty location falls back to the current one, so it needs no test here.
  // The empty item id is sent as an empty text, not as null.
  LogEvent("tutorial_popup_shown", {.ItemType = "type", .ItemId = "", .Location = location});
}

void QsAnalyticsModel::LogTutorialDismissed(tutorials::TutorialEvent, const std::string& location,
                                            bool isSkipTutorialChecked) {
  // The flag becomes the number 1 or 0 in ArgumentNewValue, in place of the coin balance.
  LogEvent("tutorial_popup_dismissed", {.ItemType = "type",
                                        .ItemId = "",
                                        .ArgumentType = "skip_tutorial",
                                        .ArgumentNewValue = isSkipTutorialChecked,
                                        .Location = location});
}

void QsAnalyticsModel::LogLobbyIconReady(const std::string& iconType) {
  LogEvent("lobby_icon_ready", {.ItemType = "icon_type", .ItemId = iconType});
}

void QsAnalyticsModel::LogTOLVARRecoveryStatus(int status) {
  // Item ids are texts, so the number is sent as one, 2 as "2".
  LogEvent("tolvar_recovery_status", {.ItemType = "status", .ItemId = std::to_string(status)});
}

void QsAnalyticsModel::LogPellacorConnectionDropped(std::uint32_t consecutiveEventCount, double secondsSinceRecovered) {
  // LogEvent prefixes the custom arguments, as in "arg_consecutive_event_count". Reachability is
  // read at the time of logging, not handed in by the caller like the other two.
  LogEvent("pellacor_connection_dropped",
           {.ItemType = "pellacor",
            .CustomArguments = {{"consecutive_event_count", consecutiveEventCount},
                                {"time_since_pellacor_connection_recovered", secondsSinceRecovered},
                                {"is_network_reachable", _networkReachability.IsInternetReachable()}}});
}

void QsAnalyticsModel::LogPellacorConnectionRecovered(double secondsSinceDropped) {
  LogEvent("pellacor_connection_recovered",
           {.ItemType = "pellacor",
            .CustomArguments = {{"time_since_last_pellacor_connection_dropped", secondsSinceDropped}}});
}

void QsAnalyticsModel::LogPellacorRecoveryStarted(int gameId, const std::string& sessionId) {
  // LogPellacorRecoveryEnded sends the session id too, so the two events of one recovery can be
  // matched.
  LogEvent("pellacor_recovery_started",
           {.ItemType = "pellacor", .ItemId = std::to_string(gameId), .CustomArguments = {{"session_id", sessionId}}});
}

void QsAnalyticsModel::LogPellacorRecoveryEnded(const std::string& sessionId, bool success) {
  // The game id isn't passed here; it is in the start event with the same session id.
  LogEvent("pellacor_recovery_ended",
           {.ItemType = "pellacor", .CustomArguments = {{"session_id", sessionId}, {"success", success}}});
}

void QsAnalyticsModel::LogPellacorError(int gameId, int errorCode) {
  // The game is the item, and the error code travels as "arg_error_code", so ArgumentNewValue
  // keeps the coin balance.
  LogEvent("pellacor_error",
           {.ItemType = "pellacor", .ItemId = std::to_string(gameId), .CustomArguments = {{"error_code", errorCode}}});
}

void QsAnalyticsModel::WarnNotImplemented(const char* operation) const {
  // Only warns in the client's own log; no event is sent.
  Log::Warn(this, "{0} is not implemented", operation);
}

}  // namespace qs::analytics
