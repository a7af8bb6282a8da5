#pragma once

#include <memory>

namespace qs::store {

class IStoreTransactionProcessor;

// Buys something while a popup covers the screen, and hands the result to IPaymentCompletionCommand. Each user gets its
// own instance, which runs one purchase at a time and outlives its user until the purchase has ended.
class IProcessPaymentCommand {
 public:
  virtual ~IProcessPaymentCommand() = default;

  // Unless the popups' history is cleared, closing the last popup of the purchase leads back to where it began. A
  // second tap, before the popup covers the screen, cancels its own purchase at once.
  virtual void Execute(std::shared_ptr<IStoreTransactionProcessor> transactionProcessor,
                       bool clearPopupLayerHistoryOnTransactionSuccess,
                       bool clearPopupLayerHistoryOnTransactionFailure = false) = 0;
};

}  // namespace qs::store
