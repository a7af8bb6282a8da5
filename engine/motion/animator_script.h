#pragma once

#include <string>
#include <vector>

#include "engine/motion/animator_hash.h"
#include "engine/scene/operation.h"

namespace qs {

// An input that an animator may react to.
struct AnimatorStimulus {
  enum class Kind { Start, State, Trigger, Bool, Int, Float };

  Kind What = Kind::Start;
  AnimatorHash Name;
  double Value = 0;

  static AnimatorStimulus Start() { return {}; }  // the animator starts in its default state
  static AnimatorStimulus State(AnimatorHash name) { return {Kind::State, name}; }
  static AnimatorStimulus Trigger(AnimatorHash name) { return {Kind::Trigger, name}; }
  static AnimatorStimulus Bool(AnimatorHash name, bool value) { return {Kind::Bool, name, value ? 1.0 : 0.0}; }
  static AnimatorStimulus Int(AnimatorHash name, int value) { return {Kind::Int, name, static_cast<double>(value)}; }

  friend bool operator==(const AnimatorStimulus&, const AnimatorStimulus&) = default;
};

// An animator's response to a stimulus.
struct AnimatorReaction {
  enum class Kind { Event, State, Call };

  Kind What = Kind::Event;
  AnimatorHash Name;
  std::string Operation;
  Constant With;

  friend bool operator==(const AnimatorReaction&, const AnimatorReaction&) = default;
};

// Defines how animators without a controller react, as in screens without art: each stimulus leads to events, to
// another state or to calls, on a later frame. All such animators share one table. A feature adds the events that its
// screens wait for:
//
//   AnimatorScript::Add(AnimatorStimulus::Trigger("ReInit"), "ReInitComplete");
class AnimatorScript {
 public:
  // `seconds` is the delay in game time; with 0 the reaction comes on the next frame.
  static void Add(const AnimatorStimulus& when, AnimatorHash event, float seconds = 0);
  static void AddState(const AnimatorStimulus& when, AnimatorHash state, float seconds = 0);
  // Calls an operation of any component on the animator's object.
  static void AddCall(const AnimatorStimulus& when, std::string operation, Constant with = {}, float seconds = 0);

  struct Row {
    AnimatorStimulus When;
    AnimatorReaction Then;
    float Seconds = 0;

    friend bool operator==(const Row&, const Row&) = default;
  };
  static const std::vector<Row>& Rows();
  static bool HasState(AnimatorHash state);

 private:
  static void Add(Row row);
};

}  // namespace qs
