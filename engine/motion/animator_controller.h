#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/motion/animation_clip.h"
#include "engine/motion/animator_hash.h"

namespace qs {

class IAssetFinder;

// Tells listeners that an animator entered the state it stands on, or left it.
struct AnimatorStateHandler {
  AnimatorHash EventName;
  bool ExecuteOnExit = false;
};

// An asset: the states of an animator, and what leads from one to another.
class AnimatorController : public Object {
 public:
  struct Condition {
    enum class Test { Is, Not, Above, Below };
    AnimatorHash Parameter;
    Test Asks = Test::Is;
    double Value = 1;
  };
  struct Transition {
    std::size_t To = 0;
    std::vector<Condition> Conditions;
    float ExitTime = 0;  // the share of the state's clip that must have passed
  };
  struct State {
    std::string Name;
    std::shared_ptr<AnimationClip> Clip;
    float Speed = 1;
    std::vector<AnimatorStateHandler> Handlers;
    std::vector<Transition> Transitions;
  };
  struct Layer {
    std::vector<State> States;  // it begins in the first
    std::vector<Transition> FromAny;

    // The number of states where there is no such one.
    std::size_t Find(AnimatorHash name) const;
  };

  std::string Name;
  std::unordered_map<AnimatorHash, double> Parameters;  // those that do not begin at 0
  std::vector<Layer> Layers;
};

// {"parameters": {"IsShown": true},
//  "states": {
//    "Hidden": {"transitions": [{"to": "Shown", "when": {"IsShown": true}}]},
//    "Shown": {"clip": "PopupAppear", "speed": 2, "events": ["AppearCompleted"], "exitEvents": [],
//              "transitions": [{"to": "Hidden", "exitTime": 1}]}},
//  "any": [{"to": "Hidden", "when": {"QuickHide": true, "Count": {"above": 3}}}],
//  "layers": [{"states": ..., "any": ...}]}
// A trigger is asked for like a bool. "layers" holds those above the first. A transition without "when" or "exitTime"
// is taken at the end of the clip. A clip is an asset's name, or stands here itself; a state without one lasts a
// second.
std::shared_ptr<AnimatorController> ReadController(const Json& json, IAssetFinder& assets);

}  // namespace qs
