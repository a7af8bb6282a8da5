#pragma once

#include <optional>
#include <string>

#include "client/core/analytics/analytics_model.h"

namespace qs::analytics {

// For a shop that may have no catalogue; a missing catalogue is logged as an empty id:
//
//   AnalyticsModelExtensions::LogAnalyticsCatalogEvent(_analytics, catalogId, &IAnalyticsModel::LogCatalogClosed);
struct AnalyticsModelExtensions {
  static void LogAnalyticsCatalogEvent(IAnalyticsModel& model, const std::optional<std::string>& catalogId,
                                       void (IAnalyticsModel::*action)(const std::string&)) {
    (model.*action)(catalogId.value_or(""));
  }

  static void LogAnalyticsCatalogEventWithLocation(IAnalyticsModel& model, const std::optional<std::string>& catalogId,
                                                   const std::string& location,
                                                   void (IAnalyticsModel::*action)(const std::string&,
                                                                                   const std::string&)) {
    (model.*action)(catalogId.value_or(""), location);
  }
};

}  // namespace qs::analytics
