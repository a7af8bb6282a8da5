#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "engine/assets/asset_field.h"
#include "engine/motion/animator_controller.h"
#include "engine/motion/animator_events.h"
#include "engine/motion/animator_script.h"
#include "engine/motion/bound_clip.h"

namespace qs {

// Moves its object through the states of a controller, driven by parameters, and raises named events as it goes.
// Without a controller it follows AnimatorScript. Either way an event is raised on a later frame than its cause, so a
// caller can set a parameter and then wait for the event.
class Animator : public AnimatorEvents {
 public:
  Asset<AnimatorController> Controller{"Controller", Presence::Optional};
  // If false, the animator resets whenever its object is deactivated. Disabling only the animator pauses it.
  Setting<bool> KeepsState{"KeepsStateOnDisable"};

  void SetTrigger(AnimatorHash name);
  void ResetTrigger(AnimatorHash name);  // cancels a trigger that has not been consumed yet
  void SetBool(AnimatorHash name, bool value);
  void SetInteger(AnimatorHash name, int value);
  void SetFloat(AnimatorHash name, float value);
  bool GetBool(AnimatorHash name) const { return Parameter(name) != 0; }
  int GetInteger(AnimatorHash name) const { return static_cast<int>(Parameter(name)); }
  float GetFloat(AnimatorHash name) const { return static_cast<float>(Parameter(name)); }

  // Enters a state immediately, at a fraction of its clip.
  void Play(AnimatorHash state, int layer = 0, float normalisedTime = 0);
  bool HasState(AnimatorHash state, int layer = 0) const;
  // Resets parameters and states; keeps the listeners.
  void Rebind();

  struct StateInfo {
    AnimatorHash Name;
    float NormalisedTime = 0;  // in lengths of its clip: from 1 on it has ended, or repeats
  };
  StateInfo CurrentState(int layer = 0) const;

  // Finds a clip by name in any state, or returns null.
  std::shared_ptr<const AnimationClip> FindClip(std::string_view name) const;

  void OnEnabled() override;
  void OnDisabled() override;
  void Animate(const FrameTime& time) override;

 private:
  struct Layer {
    AnimatorHash State;
    std::size_t Index = 0;    // in the controller
    double Time = 0;          // in the state's clip
    double CalledUntil = -1;  // the clip's events up to this time have been called
    std::int64_t EnteredIn = 0;
    std::shared_ptr<const BoundClip> Clip;
  };
  struct Pending {
    AnimatorReaction What;
    double Due;
    std::int64_t AfterFrame;
    AnimatorStimulus Cause;
  };

  double Parameter(AnimatorHash name) const;
  void SetParameter(const AnimatorStimulus& stimulus);
  void Stimulate(const AnimatorStimulus& stimulus);

  void Start();
  void Reset();
  void FollowController();

  void Advance(std::size_t layer, const FrameTime& time);
  void Enter(std::size_t layer, std::size_t state, double normalisedTime);
  void Show(std::size_t layer);
  std::shared_ptr<const BoundClip> Bind(const std::shared_ptr<AnimationClip>& clip);
  const AnimatorController::Transition* ChooseTransition(const Layer& layer,
                                                         const AnimatorController::Layer& states) const;
  bool IsMet(const AnimatorController::Condition& condition) const;

  void React(AnimatorReaction reaction);
  void ReactToDue(std::int64_t frame);
  void Do(const AnimatorReaction& reaction);

  std::unordered_map<AnimatorHash, double> _parameters;
  std::unordered_set<AnimatorHash> _triggers;
  std::shared_ptr<AnimatorController> _followed;  // the controller that _layers belongs to
  std::vector<std::optional<Layer>> _layers;
  std::vector<Pending> _pending;
  double _clock = 0;
  std::int64_t _stimulatedIn = 0;
  bool _hasStarted = false;
};

}  // namespace qs
