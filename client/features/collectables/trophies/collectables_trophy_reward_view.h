#pragma once

#include <memory>

#include "engine/scene/fields.h"

namespace qs::collectables {

class ICollectablesViewAssetsManager;
class TrophyData;

// A trophy in a list of rewards.
class CollectablesTrophyRewardView : public Component {
 public:
  Ref<GameObject> TrophyContainer{"_trophyContainer"};

  virtual void SetReward(std::shared_ptr<TrophyData> trophy, ICollectablesViewAssetsManager& assets);
};

}  // namespace qs::collectables
