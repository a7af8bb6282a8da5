#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/motion/animated_property.h"
#include "engine/motion/animation_clip.h"
#include "engine/scene/game_object.h"

namespace qs {

// A clip with the objects that it changes. What is destroyed later, or is not there, is left out.
class BoundClip {
 public:
  // Changes nothing, and tells only the events.
  explicit BoundClip(std::shared_ptr<const AnimationClip> clip) : _clip(std::move(clip)) {}
  // Throws TemplateException for a property that an object doesn't have.
  BoundClip(std::shared_ptr<const AnimationClip> clip, GameObject& root);

  const AnimationClip& Clip() const { return *_clip; }

  // Shows the clip as it is after so many seconds. Past its end it stays there, or begins again where it loops.
  void Sample(double seconds) const;

  // The events after one time up to another, both since its first start, in their order.
  std::vector<const AnimationClip::Event*> EventsBetween(double after, double until) const;

 private:
  struct Change {
    AnimatedProperty Property;
    // Which of its numbers follows which track.
    std::vector<std::pair<float Vector4::*, const Curve*>> Parts;
  };

  std::shared_ptr<const AnimationClip> _clip;
  std::vector<Change> _changes;
};

}  // namespace qs
