#pragma once

#include <memory>
#include <string>

#include "client/features/store/transaction_result.h"

namespace qs::liveops {

// Opens the screen of a live-ops event.
class IOpenLiveOpsCommand {
 public:
  virtual ~IOpenLiveOpsCommand() = default;
  // The result is what the player has just bought for the event. It may be null.
  virtual void Execute(const std::string& eventInternalName,
                       std::shared_ptr<const store::TransactionResult> transactionResult) = 0;
};

}  // namespace qs::liveops
