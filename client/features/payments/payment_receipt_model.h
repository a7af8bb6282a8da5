#pragma once

namespace qs::payments {

// Payments for which the player has not seen a receipt.
class IPaymentReceiptModel {
 public:
  virtual ~IPaymentReceiptModel() = default;

  // While they are fetched, and after that failed.
  virtual bool IsPaymentReceiptCallPending() const = 0;
};

}  // namespace qs::payments
