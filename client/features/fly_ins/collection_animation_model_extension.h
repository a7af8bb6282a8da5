/*
 * Pairs the two registrations that a currency display needs: the rectangle that items fly to, and
 * the counter that shows the balance.
 */
#pragma once

#include "client/features/fly_ins/collection_animation_model.h"

namespace qs::effects {

// Helpers for a counter that is also the animation target of its currency.
struct CollectionAnimationModelExtension {
  static void RegisterCurrencyAnimationTargets(ICollectionAnimationModel& model, CollectionItemType type,
                                               RectTransform& target,
                                               widgets::BaseIncrementalCurrencyComponent& display) {
    // This also redirects active flights of the type, so items already in the air land on the new
    // display.
    model.RegisterTarget(type, target);
    model.RegisterIncrementalCurrencyComponent(type, display);
  }

  // Pass the same objects that were registered: the model keeps an entry that holds another one.
  static void UnregisterCurrencyAnimationTargets(ICollectionAnimationModel& model, CollectionItemType type,
                                                 RectTransform& target,
                                                 widgets::BaseIncrementalCurrencyComponent& display) {
    model.RemoveTarget(type, target);
    model.RemoveIncrementalCurrencyComponent(type, display);
  }
};

}  // namespace qs::effects
