#pragma once

#include <memory>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/features/rewards/reward_types.h"
#include "engine/math.h"

namespace qs::effects {

class ICollectionAnimationModel;

// Flies one reward between two world positions, and leaves the displayed balances to the caller.
class CollectionAnimationHelper final : public Object {
 public:
  // Completes when the reward has landed; at once for a reward that does not fly. Cancelling ends only the wait. If the
  // flight is dropped, as at a soft restart, the awaiting coroutine is destroyed.
  Task<> PlayCollectionAnimationAsync(std::shared_ptr<rewards::IReward> reward, Vector3 from, Vector3 to,
                                      CancellationToken token = {});

 private:
  ICollectionAnimationModel& _model = Inject<ICollectionAnimationModel>();
};

}  // namespace qs::effects
