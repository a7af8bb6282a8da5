#pragma once

#include "client/features/fly_ins/animation_target_definition.h"

namespace qs::collectables {

// An animation target together with the counter for the items that land on it.
struct CollectablesAnimationTargetDefinition : effects::AnimationTargetDefinition {
  Ref<widgets::BaseIncrementalCurrencyComponent> IncrementalCurrencyComponent{"IncrementalCurrencyComponent"};
};

}  // namespace qs::collectables
