/*
 * Declares the analytics model of the mission pack, which joins the feature's interface to the
 * shared logging of AbstractAnalyticsModel. Callers use the interface and never build event
 * records themselves.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_analytics_model.h"

namespace qs::missions {

class MissionProgressPackAnalyticsModel final : public analytics::AbstractAnalyticsModel,
                                                public IMissionProgressPackAnalyticsModel {
 public:
  void LogProgressPackFeatureOpen(int missionId, const std::string& location) override;
  void LogProgressPackFeatureClose(int missionId) override;
  void LogProgressPackPaymentTileClick() override;
  void LogProgressPackClaimAllClick(bool isAllCollected) override;
  void LogProgressPackClaimRewardClick(std::int64_t objectiveId, bool isAllCollected) override;
  void LogProgressPackClaimIntentClick(std::int64_t objectiveId) override;
  void LogProgressPackExpiredPopupShown() override;
  void LogProgressPackNearlyExpiredPopupShown() override;

 private:
  // Sends every click of the pack, so that they all carry the same event name, item type and
  // location.
  void LogClick(analytics::EventDetails details);
};

}  // namespace qs::missions
