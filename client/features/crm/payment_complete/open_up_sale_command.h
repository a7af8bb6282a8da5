#pragma once

#include <memory>

#include "client/features/store/transaction_result.h"

namespace qs::crm {

// Opens the offer that follows a purchase. Its popup replaces the current one.
class IOpenUpSaleCommand {
 public:
  virtual ~IOpenUpSaleCommand() = default;
  virtual void Execute(std::shared_ptr<const store::TransactionResult> transactionResult) = 0;
};

}  // namespace qs::crm
