#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "base/event.h"
#include "client/features/missions/objective.h"
#include "client/features/rewards/typed_grouped_rewards.h"

namespace qs::missions {

// The values are those of the tile animator's "progressState".
enum class MissionProgressPackObjectiveViewState { InProgress, Completed, Claimed };

// An objective of the pack, as its tile shows it.
class MissionProgressPackObjectiveViewModel {
 public:
  using State = MissionProgressPackObjectiveViewState;

  MissionProgressPackObjectiveViewModel(std::shared_ptr<const Objective> objective,
                                        std::vector<rewards::TypedGroupedRewards> groupedRewards,
                                        std::int64_t allocatedItemId, bool isUnlocked, bool hasAllocatedItem)
      : MissionObjective(std::move(objective)),
        GroupedRewards(std::move(groupedRewards)),
        AllocatedItemId(allocatedItemId),
        IsUnlocked(isUnlocked),
        _hasAllocatedItem(hasAllocatedItem) {}

  Event<> StateUpdated;

  const std::shared_ptr<const Objective> MissionObjective;
  const std::vector<rewards::TypedGroupedRewards> GroupedRewards;
  const std::int64_t AllocatedItemId;  // the token that the backend trades for the rewards
  const bool IsUnlocked;               // the player has paid for the pack

  State GetState() const {
    if (MissionObjective->Status != MissionObjectiveStatusType::Completed) return State::InProgress;
    return _hasAllocatedItem ? State::Completed : State::Claimed;
  }
  void SetClaimed() {
    _hasAllocatedItem = false;
    StateUpdated();
  }

 private:
  bool _hasAllocatedItem;  // the player still holds the token
};

}  // namespace qs::missions
