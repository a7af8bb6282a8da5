#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::offers {

class RollingOfferAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  // The location is the place from which the player came.
  void LogRollingOfferFeatureOpen(int missionId, const std::string& location);
  void LogRollingOfferFeatureClose(int missionId, const std::string& location);
  void LogRollingOfferFeatureUnlocked(const std::string& cardId);
  void LogRollingOfferPurchased(const std::string& productId);
};

}  // namespace qs::offers
