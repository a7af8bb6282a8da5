#pragma once

#include <map>
#include <utility>

#include "base/callback.h"
#include "base/enum_name.h"
#include "engine/motion/animator.h"
#include "engine/scene/operation.h"

namespace qs::effects {

// Starts named animations and reports their ends. Content depends on both the names and the numbers of State: a name is
// an animator's trigger, and an animation event passes the number.
template <class State>
class AnimationBehaviour : public Component {
 public:
  Ref<qs::Animator> Animator{"Animator"};

  void PlayAnimation(State state) { Animator->SetTrigger(EnumName(state)); }

  // A state has at most one listener: a second one is ignored, and RemoveListener removes whichever it has.
  void AddListener(State state, Action listener) { _listeners.try_emplace(state, std::move(listener)); }
  void RemoveListener(State state, const Action& = nullptr) { _listeners.erase(state); }

  void AnimationComplete(State state) {
    const auto found = _listeners.find(state);
    if (found == _listeners.end()) return;
    const Action listener = found->second;  // a copy, since the listener may remove itself
    listener();
  }

 private:
  Operation _playAnimation{"PlayAnimation", &AnimationBehaviour::PlayAnimation};
  Operation _animationComplete{"AnimationComplete", &AnimationBehaviour::AnimationComplete};
  std::map<State, Action> _listeners;
};

enum class DailyWheelAnimationState { TouchToSpinPressed, CashbackTransitionIn, Fireworks, TransitionOut };
class DailyWheelAnimation final : public AnimationBehaviour<DailyWheelAnimationState> {};

enum class LevelUpAnimationState { LevelUpOut };
class LevelUpAnimation final : public AnimationBehaviour<LevelUpAnimationState> {};

// MTJ stands for multi-tier jackpot.
enum class MTJJackpotWinAnimationState { TransitionOut };
class MTJJackpotWinAnimation final : public AnimationBehaviour<MTJJackpotWinAnimationState> {};

enum class MTJTapToSpinAnimationState { SpinOut };
class MTJTapToSpinAnimation final : public AnimationBehaviour<MTJTapToSpinAnimationState> {};

enum class SettingsAnimationState { TransitionIn, TransitionOut, TransitionComplete };
class SettingsAnimation final : public AnimationBehaviour<SettingsAnimationState> {};

}  // namespace qs::effects
