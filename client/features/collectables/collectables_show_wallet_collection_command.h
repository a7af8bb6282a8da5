#pragma once

#include <memory>

#include "base/callback.h"
#include "base/promise.h"
#include "client/features/rewards/reward_types.h"
#include "engine/math.h"

namespace qs::collectables {

// Shows rewards that are already collected: the currencies fly from a button to their counters.
class ICollectablesShowWalletCollectionCommand {
 public:
  virtual ~ICollectablesShowWalletCollectionCommand() = default;

  // The promise is fulfilled when everything has arrived.
  virtual std::shared_ptr<IPromise<>> Execute(rewards::RewardSeq rewards, Vector3 buttonPosition) = 0;
  // Calls the action the next time that no collection animation runs any more.
  virtual void Execute(Action onCompleted) = 0;
};

}  // namespace qs::collectables
