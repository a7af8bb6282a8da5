/*
 * Logs the opening and the closing of the menu as two events, which differ in the action and share
 * item type and id.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::offers {

class DealsMenuAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogOpenDealsMenu() { LogMenu("feature_view_opened"); }
  void LogCloseDealsMenu() { LogMenu("feature_view_closed"); }

 private:
  void LogMenu(const char* action) { LogEvent(action, {.ItemType = "view_name", .ItemId = "deals_menu_view"}); }
};

}  // namespace qs::offers
