#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/motion/animated_property.h"
#include "engine/motion/animation_clip.h"
#include "engine/scene/game_object.h"

namespace qs {

// A clip bound to the objects that it animates. Objects that are missing or destroyed are skipped.
class BoundClip {
 public:
  // Binds no object, so the clip only provides its events.
  explicit BoundClip(std::shared_ptr<const AnimationClip> clip) : _clip(std::move(clip)) {}
  // Throws TemplateException for a property that an object doesn't have.
  BoundClip(std::shared_ptr<const AnimationClip> clip, GameObject& root);

  const AnimationClip& Clip() const { return *_clip; }

  // Applies the clip's values at the given time. Past the end it holds the last values, or wraps around if it loops.
  void Sample(double seconds) const;

  // The events in (after, until], in order. Both times count from the first start, across loops.
  std::vector<const AnimationClip::Event*> EventsBetween(double after, double until) const;

 private:
  struct Change {
    AnimatedProperty Property;
    // Maps each channel of the property to its track.
    std::vector<std::pair<float Vector4::*, const Curve*>> Parts;
  };

  std::shared_ptr<const AnimationClip> _clip;
  std::vector<Change> _changes;
};

}  // namespace qs
