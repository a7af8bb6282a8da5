#include "client/gui/effects/components/animation_internal_behaviour.h"

#include <utility>

#include "base/parse_number.h"
#include "base/text.h"
#include "engine/scene/routine_runner.h"

template class qs::KnownComponent<qs::effects::AnimationInternalBehaviour>;

namespace qs::effects {

void AnimationInternalBehaviour::PlayAnimation(const std::string& indexAndState) {
  const auto parts = Split(indexAndState, ',');
  if (parts.size() < 2) throw FormatException("Expected an animator index, a comma and a state: " + indexAndState);
  const int index = ParseNumber<int>(parts[0]);
  if (!IsPlaying()) {
    _queuedAnimations.clear();  // a pass that was stopped by deactivation leaves its entries behind
    _pass = StartRoutine(PlayQueued());
  }
  _queuedAnimations.push_back({index, parts[1]});
}

bool AnimationInternalBehaviour::IsPlaying() const { return RoutineRunner::IsRunning(_pass); }

Routine AnimationInternalBehaviour::PlayQueued() {
  co_yield Wait::EndOfFrame();
  // Entering a state may queue another entry, so the list can grow during the loop.
  for (std::size_t i = 0; i < _queuedAnimations.size(); ++i) {
    const auto [index, state] = _queuedAnimations[i];
    if (index >= 0 && std::cmp_less(index, Animators.size()) && Animators[index]) Animators[index]->Play(state);
  }
  _queuedAnimations.clear();
}

}  // namespace qs::effects
