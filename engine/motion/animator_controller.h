#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/motion/animation_clip.h"
#include "engine/motion/animator_hash.h"

namespace qs {

class IAssetFinder;

// Raises an event when an animator enters or leaves the state that holds this handler.
struct AnimatorStateHandler {
  AnimatorHash EventName;
  bool ExecuteOnExit = false;
};

// An asset with an animator's states and the transitions between them.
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
    float ExitTime = 0;  // the fraction of the state's clip that must have played
  };
  struct State {
    std::string Name;
    std::shared_ptr<AnimationClip> Clip;
    float Speed = 1;
    std::vector<AnimatorStateHandler> Handlers;
    std::vector<Transition> Transitions;
  };
  struct Layer {
    std::vector<State> States;  // the first is the initial state
    std::vector<Transition> FromAny;

    // Returns the state's index, or States.size() if it is not found.
    std::size_t Find(AnimatorHash name) const;
  };

  std::string Name;
  std::unordered_map<AnimatorHash, double> Parameters;  // initial values; all others start at 0
  std::vector<Layer> Layers;
};

// {"parameters": {"IsShown": true},
//  "states": {
//    "Hidden": {"transitions": [{"to": "Shown", "when": {"IsShown": true}}]},
//    "Shown": {"clip": "PopupAppear", "speed": 2, "events": ["AppearCompleted"], "exitEvents": [],
//              "transitions": [{"to": "Hidden", "exitTime": 1}]}},
//  "any": [{"to": "Hidden", "when": {"QuickHide": true, "Count": {"above": 3}}}],
//  "layers": [{"states": ..., "any": ...}]}
// A trigger condition is written like a bool. "layers" holds the layers above the first. A transition without "when" or
// "exitTime" is taken at the end of the clip. A clip is an asset's name or is written inline; a state without a clip
// lasts a second.
std::shared_ptr<AnimatorController> ReadController(const Json& json, IAssetFinder& assets);

}  // namespace qs
