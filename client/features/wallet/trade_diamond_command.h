#pragma once

#include <cstdint>
#include <memory>

#include "base/promise.h"

namespace qs::wallet {

enum class DiamondTradeStatus { Unknown, Accepted, Cancelled };

// Asks the player to confirm spending diamonds. It does not spend them.
class ITradeDiamondCommand {
 public:
  virtual ~ITradeDiamondCommand() = default;
  virtual std::shared_ptr<IPromise<DiamondTradeStatus>> Execute(std::int64_t cost, bool shouldShowFooter = false) = 0;
};

// Asks with the popup of the hold-and-spin bonus. If the bonus becomes ready meanwhile, no answer comes.
class ITradeDiamondBonusCommand : public ITradeDiamondCommand {};

}  // namespace qs::wallet
