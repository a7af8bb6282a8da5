#pragma once

#include <memory>

#include "client/features/rewards/award_extensions.h"
#include "client/features/store/transaction_result.h"

namespace qs::store {

struct TransactionResultExtension {
  // Returns null if the purchase brought nothing for a live-ops event. Throws InvalidCastException if the backend sent
  // something else under that type.
  static rewards::AwardExtensions::TypedAward<api::shared::LiveOpsCollectible> GetLiveOpsAward(
      ITransactionResult& result);
};

// What the first allocated item among the awards stands for.
struct PaymentTransactionExtensions {
  // Returns null if there is none.
  static std::shared_ptr<const api::shared::AllocatedItem> GetAllocatedItem(ITransactionResult& result);

  static bool IsProgressPackTransaction(ITransactionResult& result);
  static bool IsZarnelWheelTransaction(ITransactionResult& result);
  static bool IsGoldenCasesTransaction(ITransactionResult& result);
};

}  // namespace qs::store
