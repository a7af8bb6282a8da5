/*
 * Gives the events of the wheel, its shop and its tutorial their names and details. The shop and
 * spin events describe the bonus through OfBonus, and the tutorial events name the wheel as their
 * location. The remaining events have general names, so their details tell that they are about the
 * wheel.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/core/analytics/analytics_source_location.h"

namespace qs::zarnel {

// Analytics events for the wheel and its shop.
class ZarnelWheelAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogZarnelWheelShopShown(int itemConsumeBonusId, const std::string& allocatedItemProductId,
                               const std::string& location) {
    LogEventWithLocation("zarnel_wheel_shop_shown", location, OfBonus(itemConsumeBonusId, allocatedItemProductId));
  }
  void LogZarnelWheelShopClosed(int itemConsumeBonusId, const std::string& allocatedItemProductId,
                                const std::string& location) {
    LogEventWithLocation("zarnel_wheel_shop_closed", location, OfBonus(itemConsumeBonusId, allocatedItemProductId));
  }
  // Takes the id of the allocated item, where the shop events take its product id. AdditionalData
  // therefore holds a different kind of id in the two groups.
  void LogZarnelWheelSpinShown(int itemConsumeBonusId, const std::string& allocatedItemId,
                               const std::string& location) {
    LogEventWithLocation("zarnel_wheel_spin_shown", location, OfBonus(itemConsumeBonusId, allocatedItemId));
  }
  void LogZarnelWheelSpun(int itemConsumeBonusId, const std::string& allocatedItemId) {
    LogEvent("zarnel_wheel_spun", OfBonus(itemConsumeBonusId, allocatedItemId));
  }
  void LogZarnelWheelPurchased(const std::string& productId) {
    // The event name does not mention the wheel, so AdditionalData has to.
    LogEvent("feature_payment_made", {.ItemType = "product", .ItemId = productId, .AdditionalData = "zarnel_wheel"});
  }
  void LogZarnelWheelShopOpened() {
    LogEvent("feature_view_opened", {.ItemType = "view_name", .ItemId = "zarnel_wheel_view"});
  }
  void LogTutorialDisplayed(bool isSuperWheel) { LogEventWithLocation("tutorial_displayed", WheelOf(isSuperWheel)); }
  void LogTutorialClosed(bool isSuperWheel) { LogEventWithLocation("tutorial_closed", WheelOf(isSuperWheel)); }

 private:
  // Bonus 12 with the item "a1" gives the type "bonus_id", the id "12" and the additional data
  // "a1".
  static analytics::EventDetails OfBonus(int bonusId, const std::string& allocatedItem) {
    return {.ItemType = "bonus_id", .ItemId = std::to_string(bonusId), .AdditionalData = allocatedItem};
  }
  // The tutorial events have the same names for both wheels, so only this location tells them
  // apart.
  static const char* WheelOf(bool isSuperWheel) {
    using analytics::AnalyticsSourceLocation;
    return isSuperWheel ? AnalyticsSourceLocation::SuperZarnelWheel : AnalyticsSourceLocation::ZarnelWheel;
  }
};

}  // namespace qs::zarnel
