#pragma once

#include "client/features/fly_ins/animation_target_definition.h"

namespace qs::collectables {

// A landing place with the counter that counts what lands there.
struct CollectablesAnimationTargetDefinition : effects::AnimationTargetDefinition {
  Ref<widgets::BaseIncrementalCurrencyComponent> IncrementalCurrencyComponent{"IncrementalCurrencyComponent"};
};

}  // namespace qs::collectables
