#pragma once

#include "base/task.h"

namespace qs::payments {

// Opens the popup with the receipts that the player has not seen. Each user gets its own instance.
class IOpenPaymentReceiptViewCommand {
 public:
  virtual ~IOpenPaymentReceiptViewCommand() = default;

  // True from a failed load of the popup's assets until a later one in the background has succeeded.
  virtual bool IsBundleLoadFailed() const = 0;
  virtual Task<> Execute() = 0;
};

}  // namespace qs::payments
