#pragma once

#include <memory>

#include "client/features/rewards/award_extensions.h"
#include "client/features/store/transaction_result.h"

namespace qs::store {

struct TransactionResultExtension {
  // Returns null if the purchase brought nothing for a live-ops event.
  static rewards::AwardExtensions::TypedAward<api::shared::LiveOpsCollectible> GetLiveOpsAward(
      ITransactionResult& result);
};

// What an allocated item among the awards stands for.
struct PaymentTransactionExtensions {
  static bool IsProgressPackTransaction(ITransactionResult& result);
  static bool IsZarnelWheelTransaction(ITransactionResult& result);
  static bool IsGoldenCasesTransaction(ITransactionResult& result);
};

}  // namespace qs::store
