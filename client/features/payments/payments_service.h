#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::payments {

class ICatalogData;

// Purchases for real money.
class IPaymentsService {
 public:
  virtual ~IPaymentsService() = default;

  // True while the platform's store holds an unfinished purchase.
  virtual bool IsResumptionRequired() const = 0;

  virtual Task<> InitializeAsync(std::vector<std::string> catalogTypes, std::vector<std::string> tags,
                                 CancellationToken token = {}) = 0;
  virtual Task<std::shared_ptr<const ICatalogData>> ReloadCatalogsAsync(std::vector<std::string> catalogTypes,
                                                                        std::vector<std::string> tags,
                                                                        CancellationToken token = {}) = 0;
};

}  // namespace qs::payments
