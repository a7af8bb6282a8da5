#pragma once

#include <memory>
#include <string>

#include "api/payments/forward.h"
#include "base/task.h"

namespace qs::payments {

// Gives the editor a receipt to show, whatever the backend has.
struct MockPaymentReceiptService {
  static constexpr const char* SourceFileName = "unseen_payments-01.json";

  // The path of a sample in the application's package.
  static std::string PathOf(const std::string& fileName);

  static std::shared_ptr<api::payments::IUnseenPaymentsResponse> GetUnseenPayments();
  static Task<> UpdateUnseenPayment() { return Task<>::FromResult(); }
};

}  // namespace qs::payments
