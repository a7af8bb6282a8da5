#pragma once

#include <memory>
#include <utility>

#include "api/payments/records.h"
#include "client/features/payments/kit/app_store_transaction.h"

namespace qs::payments {

// A purchase that the backend has accepted, with what it brought.
struct PaymentTransactionData final : AppStoreBaseTransaction {
  PaymentTransactionData(const AppStoreBaseTransaction& transaction,
                         std::shared_ptr<api::payments::IPaymentCreatedData> paymentData)
      : AppStoreBaseTransaction(transaction), PaymentData(std::move(paymentData)) {}

  const std::shared_ptr<api::payments::IPaymentCreatedData> PaymentData;
};

// An unfinished purchase that the backend has accepted now or earlier.
struct ResumedTransaction final : AppStoreBaseTransaction {
  explicit ResumedTransaction(std::shared_ptr<api::payments::ITransaction> transaction)
      : Transaction(std::move(transaction)) {
    TransactionId = Transaction->TransactionId;
    ProductId = Transaction->ProductId;
  }

  const std::shared_ptr<api::payments::ITransaction> Transaction;
};

}  // namespace qs::payments
