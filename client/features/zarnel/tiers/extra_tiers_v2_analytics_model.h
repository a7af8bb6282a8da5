/*
 * Reports what the player does on the tier ladder, with one fixed event name per action. Events
 * about a single tier also carry its id, which OfTier packs into the event's details.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::zarnel {

// Analytics events for the second form of the tier ladder.
class ExtraTiersV2AnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogExtraTiersV2IntroAnimationShown() { LogEvent("extra_tiersv2_intro_animation_seen"); }
  void LogExtraTiersV2Shown() { LogEvent("extra_tiersv2_view_shown"); }
  void LogExtraTiersV2InfoButtonClicked() { LogEvent("extra_tiersv2_info_button_clicked"); }
  void LogExtraTiersV2ExpandButtonClicked(int tierId) {
    LogEvent("extra_tiersv2_expand_button_clicked", OfTier(tierId));
  }
  void LogExtraTiersV2CollapseButtonClicked(int tierId) {
    LogEvent("extra_tiersv2_collapse_button_clicked", OfTier(tierId));
  }
  void LogExtraTiersV2LobbyBonusReadyClicked(int tierId) {
    LogEvent("extra_tiersv2_lobby_bonus_ready_button_clicked", OfTier(tierId));
  }

 private:
  // Tier id 6 becomes the item type "tier_id" with the item id "6", as the details hold text.
  static analytics::EventDetails OfTier(int tierId) {
    return {.ItemType = "tier_id", .ItemId = std::to_string(tierId)};
  }
};

}  // namespace qs::zarnel
