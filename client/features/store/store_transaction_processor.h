#pragma once

#include <memory>

#include "base/event.h"
#include "client/features/store/transaction_result.h"

namespace qs::errors {
class Error;
}

namespace qs::store {

// One attempt to buy something. Listen to the three outcomes and call ProcessPayment once: exactly one of them follows.
// It keeps itself alive until then, because a purchase often closes the screen that began it.
class IStoreTransactionProcessor {
 public:
  virtual ~IStoreTransactionProcessor() = default;

  Event<std::shared_ptr<const TransactionResult>> OnSuccess;
  Event<const errors::Error&> OnFail;
  Event<> OnCancel;  // also for a pending payment, or because of a soft restart

  virtual void ProcessPayment() = 0;

 protected:
  // For the end of a purchase: the listeners often own the processor.
  void DropListeners() {
    OnSuccess.Clear();
    OnFail.Clear();
    OnCancel.Clear();
  }
};

}  // namespace qs::store
