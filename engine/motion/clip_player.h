#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/motion/animators.h"
#include "engine/motion/bound_clip.h"
#include "engine/scene/fields.h"

namespace qs {

// Plays single clips on its object, without any states.
class ClipPlayer : public AnimatedComponent {
 public:
  Setting<AnimationClip> Clip{"Clip"};  // the default one
  Setting<std::vector<AnimationClip>> Clips{"Clips"};

  // Each starts from the beginning.
  void Play() { Play(*Clip); }
  bool Play(std::string_view name);  // false when there is no such clip
  void Play(const AnimationClip& clip);
  // Shows a clip after a share of its length, and stays there.
  void Sample(const AnimationClip& clip, float progress);
  void Stop();    // where it is
  void Rewind();  // to the first frame of the clip that it played last

  bool IsPlaying() const { return _isPlaying; }
  const AnimationClip* Find(std::string_view name) const;
  float Length() const { return Clip->operator*().Length; }

  void Animate(const FrameTime& time) override;

 private:
  void Bind(const AnimationClip& clip);

  std::shared_ptr<const BoundClip> _bound;
  double _time = 0;
  std::int64_t _startedIn = 0;
  bool _isPlaying = false;
};

}  // namespace qs
