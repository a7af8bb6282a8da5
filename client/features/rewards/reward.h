#pragma once

#include <memory>
#include <optional>

#include "api/shared/records.h"
#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

// A reward that the client created itself, or that wraps a reward from the backend.
class Reward : public api::shared::Reward {
 public:
  Reward() = default;
  Reward(int id, RewardType type, bool autocollect, std::optional<int> quantity = {}) {
    Id = id;
    Quantity = quantity;
    Type = type;
    Autocollect = autocollect;
  }
  explicit Reward(std::shared_ptr<IReward> source) { Construct(std::move(source)); }

  // Does not set the quantity.
  void Construct(std::shared_ptr<IReward> source) {
    Id = source->Id;
    Type = source->Type;
    Autocollect = source->Autocollect;
    RawReward = std::move(source);
  }

  bool IsCollected() const { return Autocollect || _isCollected; }
  void SetIsCollected(bool isCollected) { _isCollected = isCollected; }

  std::shared_ptr<IReward> RawReward;  // null if the client created the reward

 private:
  bool _isCollected = false;
};

}  // namespace qs::rewards
