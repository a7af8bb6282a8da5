#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "base/cancellation.h"
#include "base/event.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"

namespace qs::payments {

// Purchases that were made outside the platform's store, such as in the web store, and whose receipts the player has
// not seen. The backend keeps what they brought among the uncollected rewards, until the player collects the receipt.
class IPaymentReceiptModel {
 public:
  using Payments = std::vector<std::shared_ptr<api::payments::IPaymentTransaction>>;

  virtual ~IPaymentReceiptModel() = default;

  Event<> UnseenPaymentsReceived;  // after every completed fetch

  // False while a slot game is playing.
  virtual bool ShouldShowPaymentReceipt() const = 0;
  // True during a fetch and after a failed one, but false once two have failed in a row.
  virtual bool IsPaymentReceiptCallPending() const = 0;
  virtual const Payments& UnseenPayments() const = 0;
  // In the background: a failure shows no popup.
  virtual void FetchUnseenPayments() = 0;
  // Tells the backend that the player has seen the receipt. If that fails, the payment stays in the list.
  virtual Task<> UpdatePaymentAsSeen(std::string transactionId) = 0;

  // The assets of the receipts' popup. DownloadBundle does not wait for the download.
  virtual void DownloadBundle() = 0;
  virtual Task<> LoadFeatureBundle(ProgressSink progress, CancellationToken token) = 0;
};

}  // namespace qs::payments
