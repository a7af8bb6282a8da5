/*
 * Joins the shared analytics base class to the upsale interface, so that callers need only the
 * interface, to which the installer binds this class.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/features/store/upsale/upsale_analytics_model.h"

namespace qs::store {

class UpsaleAnalyticsModel final : public analytics::AbstractAnalyticsModel, public IUpsaleAnalyticsModel {
 public:
  void LogUpsaleRewards(const std::string& catalogType,
                        const std::vector<std::shared_ptr<api::payments::IUpsaleAwardsInfo>>& upsaleAwards) override;
  void LogUpsaleOpened(const std::string& catalogType) override;
  void LogUpsaleClosed(const std::string& catalogType) override;
};

}  // namespace qs::store
