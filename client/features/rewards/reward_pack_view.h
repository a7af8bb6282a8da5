#pragma once

#include <string>

#include "engine/scene/component.h"

namespace qs::rewards {

// Shows reward packs of one kind as their orb.
class RewardPackView : public Component {
 public:
  virtual void SetReward(const std::string& assetId, int amount) = 0;
};

}  // namespace qs::rewards
