#pragma once

#include <functional>

#include "base/object.h"
#include "client/features/store/store_transaction_processor.h"

namespace qs::store {

// A purchase that goes on until the test raises its outcome.
class HeldPurchase final : public Object, public IStoreTransactionProcessor {
 public:
  void ProcessPayment() override {
    ++Starts;
    if (AtStart) AtStart(*this);
  }

  int Starts = 0;
  std::function<void(IStoreTransactionProcessor&)> AtStart;
};

}  // namespace qs::store
