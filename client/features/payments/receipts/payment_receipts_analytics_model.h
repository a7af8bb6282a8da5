#pragma once

#include <string>

namespace qs::payments {

// Events about the receipts that the player is shown.
class IPaymentReceiptsAnalyticsModel {
 public:
  virtual ~IPaymentReceiptsAnalyticsModel() = default;

  virtual void LogPaymentReceiptOpened(const std::string& location) = 0;
  virtual void LogPaymentReceiptClosed(const std::string& location) = 0;
};

}  // namespace qs::payments
