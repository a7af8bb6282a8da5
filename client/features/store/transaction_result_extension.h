#pragma once

#include <memory>

#include "client/features/rewards/award_extensions.h"
#include "client/features/store/transaction_result.h"

namespace qs::store {

struct TransactionResultExtension {
  // Returns null if the purchase brought nothing for a live-ops event. Throws InvalidCastException if the backend sent
  // something else under that type.
  static std::shared_ptr<const api::shared::LiveOpsCollectible> GetLiveOpsCollectible(
      const std::vector<std::shared_ptr<api::shared::IAward>>& awards);
};

// What the first allocated item among the awards stands for.
struct PaymentTransactionExtensions {
  // Returns null if there is none.
  static std::shared_ptr<const api::shared::AllocatedItem> GetAllocatedItem(const TransactionResult& result);

  static bool IsProgressPackTransaction(const TransactionResult& result);
  static bool IsZarnelWheelTransaction(const TransactionResult& result);
  static bool IsGoldenCasesTransaction(const TransactionResult& result);
};

}  // namespace qs::store
