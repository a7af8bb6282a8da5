#pragma once

#include <memory>

#include "engine/scene/component.h"

namespace qs::collectables {

class ICollectablesViewAssetsManager;
class TrophyData;

// A trophy in a list of rewards. It gets its picture together with the trophies' screens.
class CollectablesTrophyRewardView : public Component {
 public:
  virtual void SetReward(std::shared_ptr<TrophyData> trophy, ICollectablesViewAssetsManager& assets) = 0;
};

}  // namespace qs::collectables
