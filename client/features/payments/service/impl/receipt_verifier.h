#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "base/container.h"
#include "client/features/payments/kit/app_store.h"

namespace qs::account {
class IUserService;
}
namespace qs::api::payments {
class IPaymentsApi;
}
namespace qs::device {
class IApplicationContext;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::payments {

class IIntentIdProvider;
class ILedger;
class PaymentServiceEvents;
struct LedgerEntry;

// Has the backend credit a purchase. The purchase is in the ledger before its receipt leaves the device, and stays
// there until the backend has accepted it. A soft restart does not interrupt the verification. If another game account
// is signed in when it ends, the balance is not published. No purchase is credited to another account than the one that
// the ledger names. After a week, the ledger forgets it, and whoever is signed in can finish the purchase.
class ReceiptVerifier final : public Object, public IAppStoreReceiptVerifier {
 public:
  Task<std::shared_ptr<const AppStoreBaseTransaction>> VerifyTransaction(
      std::shared_ptr<const AppStoreProduct> product, std::shared_ptr<const AppStoreTransaction> transaction) override;
  Task<BaseTransactions> VerifyResumedTransaction(std::shared_ptr<const AppStoreProduct> product,
                                                  std::shared_ptr<const AppStoreTransaction> transaction) override;
  bool Claim(const AppStoreTransaction& transaction, bool isExpected) override;
  bool IsOfAnotherAccount(const AppStoreTransaction& transaction) override;
  void NoteListed(const std::vector<std::string>& productIds) override;

 private:
  // What the ledger is told of a transaction.
  LedgerEntry ReportOf(const AppStoreTransaction& transaction) const;
  Task<> ValidateTransaction(std::shared_ptr<const AppStoreTransaction> transaction);
  // Returns the failure as the event names it.
  std::exception_ptr LogEventVerifyTransactionFailed(const std::string& transactionId,
                                                     const std::exception_ptr& failure) const;

  PaymentServiceEvents& _events = Inject<PaymentServiceEvents>();
  account::IUserService& _user = Inject<account::IUserService>();
  device::IApplicationContext& _application = Inject<device::IApplicationContext>();
  IIntentIdProvider& _intentIdProvider = Inject<IIntentIdProvider>();
  api::payments::IPaymentsApi& _paymentsApi = Inject<api::payments::IPaymentsApi>();
  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
  ILedger& _ledger = Inject<ILedger>();
};

}  // namespace qs::payments
