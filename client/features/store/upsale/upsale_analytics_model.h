/*
 * Interface for reporting that the offer after a purchase was opened or closed and which awards it
 * brought, with the catalog type sent along each time.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/payments/forward.h"

namespace qs::store {

class IUpsaleAnalyticsModel {
 public:
  virtual ~IUpsaleAnalyticsModel() = default;

  virtual void LogUpsaleRewards(const std::string& catalogType,
                                const std::vector<std::shared_ptr<api::payments::IUpsaleAwardsInfo>>& upsaleAwards) = 0;
  virtual void LogUpsaleOpened(const std::string& catalogType) = 0;
  virtual void LogUpsaleClosed(const std::string& catalogType) = 0;
};

}  // namespace qs::store
