#pragma once

#include "base/callback.h"

namespace qs::script_slots {

// Decides when a script game may reconnect to its server, and how often.
class IPellacorConnectionRetryPolicy {
 public:
  virtual ~IPellacorConnectionRetryPolicy() = default;

  // Uses one attempt, replacing any that is still waiting. Returns false if no attempt is left. May call `reconnect`
  // before it returns.
  virtual bool StartConnectionRetry(Action reconnect) = 0;
  // The connection is back: stops waiting and restores all attempts.
  virtual void StopConnectionRetry() = 0;
  // Stops waiting. The next game may use the policy again, with the attempts that are left.
  virtual void Dispose() = 0;
};

}  // namespace qs::script_slots
