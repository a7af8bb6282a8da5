#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/object.h"
#include "engine/motion/curve.h"
#include "engine/scene/operation.h"

namespace qs {

class Json;

// An asset with values that change over time, and operations that are called at given times. A new clip lasts one
// second and changes nothing.
class AnimationClip : public Object {
 public:
  struct Track {
    std::string Object;    // a path below the animated object; empty: that object itself
    std::string Property;  // an AnimatedProperty name: "Rect.SizeDelta.X", "Image.Color.A", "VisualWipe.RampPosition"
    Curve Values;
  };
  struct Event {
    float Time = 0;
    std::string Operation;  // of any component of the animated object
    Constant With;
  };

  std::string Name;
  float Length = 1;
  bool Loops = false;
  std::vector<Track> Tracks;
  std::vector<Event> Events;  // in the order of their times
};

// {"length": 0.5, "loops": false,
//  "tracks": {"Rect.LocalScale.X": [[0, 0], [0.5, 1]], "Panel/Icon:Image.Color.A": ...},
//  "events": [{"time": 0.5, "call": "HandleHideComplete", "with": 3}]}
// Without a length it lasts until its last key or event.
std::shared_ptr<AnimationClip> ReadClip(const Json& json, std::string name);

}  // namespace qs
