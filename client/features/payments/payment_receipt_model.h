#pragma once

namespace qs::payments {

// Payments for which the player has not seen a receipt.
class IPaymentReceiptModel {
 public:
  virtual ~IPaymentReceiptModel() = default;

  // True while the payments are being fetched, and after a failed fetch.
  virtual bool IsPaymentReceiptCallPending() const = 0;
};

}  // namespace qs::payments
