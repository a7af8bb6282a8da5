/*
 * Tells whether a tutorial is due, from its seen status, the current screen and further
 * conditions.
 */
#include "client/features/tutorials/legacy/impl/tutorial_state_condition.h"

#include <algorithm>

#include "client/features/tutorials/tutorial_model.h"

namespace qs::tutorials {

bool TutorialStateCondition::Check(const ITutorialModel& tutorials, const app::StateProperties& state) const {
  // The extra checks run only once the place matches; empty lists pass.
  return !tutorials.IsTutorialSeen(Event) && state.Location == Location && state.Layer == Layer &&
         std::ranges::all_of(ExtraChecks, [](const auto& check) { return check(); }) &&
         std::ranges::all_of(PreviousEvents, [&](TutorialEvent each) { return tutorials.IsTutorialSeen(each); });
}

}  // namespace qs::tutorials
