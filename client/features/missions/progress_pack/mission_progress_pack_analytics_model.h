/*
 * Lists the moments in the life of the progress pack that can be logged: opening and closing it,
 * presses on its controls, and the popups about its end. The calls return nothing, so the callers
 * cannot depend on their outcome.
 */
#pragma once

#include <cstdint>
#include <string>

namespace qs::missions {

class IMissionProgressPackAnalyticsModel {
 public:
  virtual ~IMissionProgressPackAnalyticsModel() = default;

  virtual void LogProgressPackFeatureOpen(int missionId, const std::string& location) = 0;
  virtual void LogProgressPackFeatureClose(int missionId) = 0;
  virtual void LogProgressPackPaymentTileClick() = 0;
  virtual void LogProgressPackClaimAllClick(bool isAllCollected) = 0;
  virtual void LogProgressPackClaimRewardClick(std::int64_t objectiveId, bool isAllCollected) = 0;
  // The player pressed an objective before buying the pack.
  virtual void LogProgressPackClaimIntentClick(std::int64_t objectiveId) = 0;
  virtual void LogProgressPackExpiredPopupShown() = 0;
  virtual void LogProgressPackNearlyExpiredPopupShown() = 0;
};

}  // namespace qs::missions
