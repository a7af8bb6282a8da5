#pragma once

#include <memory>

#include "client/features/store/transaction_result.h"

namespace qs::store {

// Opens what follows a purchase, depending on the type of the product.
class IPaymentCompletionCommand {
 public:
  virtual ~IPaymentCompletionCommand() = default;
  virtual void Execute(std::shared_ptr<const TransactionResult> transactionResult) = 0;
};

}  // namespace qs::store
