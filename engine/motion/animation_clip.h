#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/motion/curve.h"
#include "engine/scene/operation.h"

namespace qs {

class Json;

// Values that change over a time, and operations called on the way. Copies are the same clip. One that no template sets
// is none: it changes nothing for a second.
class AnimationClip {
 public:
  struct Track {
    std::string Object;  // a path below the animated object; empty: that object itself
    std::string
        Property;  // what AnimatedProperty knows: "Rect.SizeDelta.X", "Image.Color.A", "VisualWipe.RampPosition"
    Curve Values;
  };
  struct Event {
    float Time = 0;
    std::string Operation;  // of any component of the animated object
    Constant With;
  };
  struct Description {
    std::string Name;
    float Length = 1;
    bool Loops = false;
    std::vector<Track> Tracks;
    std::vector<Event> Events;  // in the order of their times
  };

  AnimationClip() = default;
  explicit AnimationClip(Description description)
      : _description(std::make_shared<Description>(std::move(description))) {}

  explicit operator bool() const { return _description != nullptr; }
  const Description& operator*() const;
  const Description* operator->() const { return &**this; }

  friend bool operator==(const AnimationClip&, const AnimationClip&) = default;

 private:
  std::shared_ptr<const Description> _description;
};

// {"name": "Appear", "length": 0.5, "loops": false,
//  "tracks": {"Rect.LocalScale.X": [[0, 0], [0.5, 1]], "Panel/Icon:Image.Color.A": ...},
//  "events": [{"time": 0.5, "call": "HandleHideComplete", "with": 3}]}
// Without a length it lasts until its last key or event.
void ReadSetting(const Json& json, AnimationClip& value);

}  // namespace qs
