#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::lobby {

// Analytics events of the overflow menu.
class LobbyBottomBarAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogExpandedMenuClicked() { LogEvent("expanded_menu_clicked"); }
  void LogExpandedMenuShown() { LogEvent("expanded_menu_shown"); }
};

}  // namespace qs::lobby
