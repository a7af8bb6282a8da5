#pragma once

#include <memory>
#include <string_view>

#include "engine/assets/asset_field.h"
#include "engine/motion/animators.h"
#include "engine/motion/bound_clip.h"

namespace qs {

// Plays single clips on its object, without any states.
class ClipPlayer : public AnimatedComponent {
 public:
  Asset<AnimationClip> Clip{"Clip", Presence::Optional};  // the default one
  FieldList<Asset<AnimationClip>> Clips{"Clips"};

  // Each starts from the beginning.
  void Play() { Play(Clip.Get()); }
  bool Play(std::string_view name);  // false when there is no such clip
  void Play(std::shared_ptr<const AnimationClip> clip);
  // Applies a clip at a fraction of its length and holds it there.
  void Sample(std::shared_ptr<const AnimationClip> clip, float progress);
  void Stop();    // keeps the current values
  void Rewind();  // to the first frame of the clip that it played last

  bool IsPlaying() const { return _isPlaying; }
  std::shared_ptr<const AnimationClip> Find(std::string_view name) const;
  float Length() const { return Clip ? Clip->Length : 0; }  // of the default one

  void Animate(const FrameTime& time) override;

 private:
  void Bind(std::shared_ptr<const AnimationClip> clip);

  std::shared_ptr<const BoundClip> _bound;
  double _time = 0;
  std::int64_t _startedIn = 0;
  bool _isPlaying = false;
};

}  // namespace qs
