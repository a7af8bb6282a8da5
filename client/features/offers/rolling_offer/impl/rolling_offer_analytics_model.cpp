/*
 * Turns what happens in the rolling offer into analytics events. The open and close events carry
 * the location and the mission, while the other two carry only the id of a card or a product.
 */
#include "client/features/offers/rolling_offer/impl/rolling_offer_analytics_model.h"

namespace qs::offers {
namespace {

// Shared by open and close, so that the two events differ only in their name and location.
analytics::EventDetails ViewOf(int missionId) {
  return {.ItemType = "view_name",
          .ItemId = "rolling_offer_view",
          .ArgumentType = "mission_id",
          .ArgumentNewValue = missionId};
}

}  // namespace

void RollingOfferAnalyticsModel::LogRollingOfferFeatureOpen(int missionId, const std::string& location) {
  LogEventWithLocation("feature_view_opened", location, ViewOf(missionId));
}

void RollingOfferAnalyticsModel::LogRollingOfferFeatureClose(int missionId, const std::string& location) {
  LogEventWithLocation("feature_view_closed", location, ViewOf(missionId));
}

void RollingOfferAnalyticsModel::LogRollingOfferFeatureUnlocked(const std::string& cardId) {
  LogEvent("rolling_offer_unlocked", {.ItemType = "instance_id", .ItemId = cardId});
}

// The event's name does not mention the offer, so AdditionalData does.
void RollingOfferAnalyticsModel::LogRollingOfferPurchased(const std::string& productId) {
  LogEvent("feature_payment_made", {.ItemType = "product", .ItemId = productId, .AdditionalData = "rolling_offer"});
}

}  // namespace qs::offers
