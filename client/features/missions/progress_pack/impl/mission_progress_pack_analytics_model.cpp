/*
 * Translates what the player does in the mission pack into analytics events. Each method fills an
 * EventDetails record and passes it to the logging methods of the base class. Opening and closing
 * share the details from PackView, while clicks go through LogClick, which supplies their type and
 * location.
 */
#include "client/features/missions/progress_pack/impl/mission_progress_pack_analytics_model.h"

namespace qs::missions {
namespace {

using analytics::EventDetails;

// Serves both as the item id when the view opens or closes and as the location of events inside
// it, so changing it affects both.
constexpr const char* kView = "mission_pack_view";
constexpr const char* kPopupShown = "mission_pack_popup_shown";

EventDetails PackView(int missionId) {
  return {.ItemType = "view_name", .ItemId = kView, .ArgumentType = "mission_id", .ArgumentChange = missionId};
}

const char* Collected(bool isAll) { return isAll ? "all_rewards_collected" : "not_all_rewards_collected"; }

}  // namespace

void MissionProgressPackAnalyticsModel::LogProgressPackFeatureOpen(int missionId, const std::string& location) {
  // An empty location means that the origin is unknown to this call, so the event is sent without
  // one.
  if (location.empty()) return LogEvent("feature_view_opened", PackView(missionId));
  LogEventWithLocation("feature_view_opened", location, PackView(missionId));
}

void MissionProgressPackAnalyticsModel::LogProgressPackFeatureClose(int missionId) {
  LogEvent("feature_view_closed", PackView(missionId));
}

void MissionProgressPackAnalyticsModel::LogProgressPackPaymentTileClick() { LogClick({.ItemId = "buy"}); }

void MissionProgressPackAnalyticsModel::LogProgressPackClaimAllClick(bool isAllCollected) {
  // The flag travels as text in AdditionalData, next to the item id, so both outcomes remain the
  // same click event.
  LogClick({.ItemId = "claim_all", .AdditionalData = Collected(isAllCollected)});
}

void MissionProgressPackAnalyticsModel::LogProgressPackClaimRewardClick(std::int64_t objectiveId, bool isAllCollected) {
  LogClick({.ItemId = "claim_reward",
            .ArgumentType = "objective_id",
            .ArgumentChange = objectiveId,
            .AdditionalData = Collected(isAllCollected)});
}

void MissionProgressPackAnalyticsModel::LogProgressPackClaimIntentClick(std::int64_t objectiveId) {
  LogClick({.ItemId = "claim_intent", .ArgumentType = "objective_id", .ArgumentChange = objectiveId});
}

void MissionProgressPackAnalyticsModel::LogProgressPackExpiredPopupShown() {
  LogEventWithLocation(kPopupShown, kView, {.ItemType = "popup_name", .ItemId = "mission_pack_expired"});
}

// The popup opens over the lobby, not over the pack's view.
void MissionProgressPackAnalyticsModel::LogProgressPackNearlyExpiredPopupShown() {
  LogEvent(kPopupShown, {.ItemType = "popup_name", .ItemId = "mission_pack_nearly_expired"});
}

// Takes the details by value to complete them and move them on. ItemType is overwritten here, so
// callers leave it out.
void MissionProgressPackAnalyticsModel::LogClick(EventDetails details) {
  details.ItemType = "click";
  LogEventWithLocation("feature_view_clicked", kView, std::move(details));
}

}  // namespace qs::missions
