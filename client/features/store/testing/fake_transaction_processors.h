#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "base/object.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/features/store/store_transaction_processor.h"

namespace qs::store {

// Reports a purchase one second after its start, with an upsale of orbs. The upsale gets its price four seconds later.
class FakeBundleTransactionProcessor final : public Object, public IStoreTransactionProcessor {
 public:
  FakeBundleTransactionProcessor(utils::IRoutineRunner& timers,
                                 std::shared_ptr<api::payments::IPaymentTransaction> transaction, bool isUpsale)
      : _timers(timers), _transaction(std::move(transaction)), _isUpsale(isUpsale) {}

  void ProcessPayment() override;

 private:
  utils::IRoutineRunner& _timers;
  const std::shared_ptr<api::payments::IPaymentTransaction> _transaction;
  const bool _isUpsale;  // whether the upsale was bought
};

// Reports a purchase one second after its start. A bundle gets random awards.
class FakePiggyBankTransactionProcessor final : public Object, public IStoreTransactionProcessor {
 public:
  using Awards = std::vector<std::shared_ptr<api::shared::IAward>>;

  FakePiggyBankTransactionProcessor(utils::IRoutineRunner& timers, std::string productId, std::string productType,
                                    Awards awards, std::function<void()> onSuccess);

  void ProcessPayment() override;

 private:
  utils::IRoutineRunner& _timers;
  const std::string _productId;
  const std::string _productType;
  const Awards _awards;
  const std::function<void()> _onSuccess;
};

}  // namespace qs::store
