#pragma once

#include <cstdint>
#include <memory>

#include "base/cancellation.h"
#include "base/promise.h"
#include "base/task.h"
#include "client/gui/views/view_definition.h"

namespace qs::wallet {

enum class DiamondTradeStatus { Unknown, Accepted, Cancelled };

// Asks the player to confirm spending diamonds. It does not spend them. There is one answer at most: asking again drops
// the previous question, and so does a soft restart.
class ITradeDiamondCommand {
 public:
  virtual ~ITradeDiamondCommand() = default;

  virtual std::shared_ptr<IPromise<DiamondTradeStatus>> Execute(std::int64_t cost, bool shouldShowFooter = false) = 0;
  // Then also opens the given view, if any, with the answer as its payload.
  virtual Task<DiamondTradeStatus> ExecuteAsync(std::int64_t cost, CancellationToken token,
                                                std::shared_ptr<const views::ViewDefinition> viewToOpen = nullptr) = 0;
};

// Returns whether the player agreed. Counts as a refusal if the question could not be asked, or the token was
// cancelled.
Task<bool> IsTradeConfirmed(ITradeDiamondCommand& command, std::int64_t cost, CancellationToken token,
                            bool shouldShowFooter = false);

// Asks with the popup of the hold-and-spin bonus. If the bonus becomes ready meanwhile, no answer comes.
class ITradeDiamondBonusCommand : public virtual ITradeDiamondCommand {};

}  // namespace qs::wallet
