#pragma once

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::zarnel {

// Redeems the ticket, which starts the frenzy, and fetches the frenzy's mission.
class ICollectFrenzyTicketCommand {
 public:
  virtual ~ICollectFrenzyTicketCommand() = default;

  // Fails if the ticket was not collected; the player has then seen an error popup. Cancelling ends the wait, not the
  // collection.
  virtual Task<> Execute(CancellationToken token = {}) = 0;
  virtual bool IsRunning() const = 0;
};

}  // namespace qs::zarnel
