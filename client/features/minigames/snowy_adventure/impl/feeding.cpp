/*
 * Counts taps as a batch on top of the last known balance and milestone value, and hands that
 * batch over once the pause is long enough.
 */
#include "client/features/minigames/snowy_adventure/impl/feeding.h"

#include <algorithm>
#include <utility>

namespace qs::snowy_adventure {

void Feeding::SetState(std::int64_t balance, const MilestoneConfig* openMilestone) {
  _milestoneValue = openMilestone ? openMilestone->CurrentValue : 0;
  _milestoneMax = openMilestone ? openMilestone->MaxValue : 0;
  SetBalance(balance);
}

void Feeding::SetBalance(std::int64_t balance) {
  _balance = balance;
  const std::int64_t most = std::min(_balance, _milestoneMax - _milestoneValue);
  // A new state can shrink the batch but never grow it: with 8 fed, a balance of 10 and room for
  // 6, 6 stay fed.
  _batch = static_cast<int>(std::clamp<std::int64_t>(most, 0, _batch));
}

Feeding::Result Feeding::Feed() {
  if (Balance() <= 0) return _batch > 0 ? Result::Refused : Result::NoCandy;
  if (IsMilestoneFull()) return Result::Refused;
  ++_batch;
  _pause = 0;
  return Result::Fed;
}

int Feeding::Advance(float seconds, float pause) {
  if (_batch == 0) return 0;
  _pause += seconds;
  if (_pause <= pause) return 0;
  _balance -= _batch;
  _milestoneValue += _batch;
  return std::exchange(_batch, 0);
}

}  // namespace qs::snowy_adventure
