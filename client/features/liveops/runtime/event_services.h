#pragma once

#include <exception>
#include <memory>
#include <string>

#include "api/shared/forward.h"
#include "base/callback.h"

namespace qs::liveops {

// What an event's game asks of the client.

class ILiveOpsPurchaseService {
 public:
  virtual ~ILiveOpsPurchaseService() = default;

  // Buys a product of the event's catalog. The purchase replaces the event's screen within this call. If it succeeds,
  // the event opens again, with a new controller that receives the awards.
  virtual void Purchase(const std::string& productId) = 0;
};

class ILiveOpsErrorService {
 public:
  virtual ~ILiveOpsErrorService() = default;

  // Shows the player an error popup; the callback runs once he has dismissed it. Does nothing for a cancellation, and
  // nothing once the event has closed. So a game can report whatever it catches.
  virtual void ReportError(std::exception_ptr failure, Action closed = nullptr) = 0;
};

class ILiveOpsRewardCollectionReporter {
 public:
  virtual ~ILiveOpsRewardCollectionReporter() = default;

  // The server has credited this reward. It reaches the counters when the event has closed.
  virtual void ReportRewardCollected(std::shared_ptr<api::shared::IReward> reward) = 0;
};

}  // namespace qs::liveops
