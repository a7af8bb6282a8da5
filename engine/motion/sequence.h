#pragma once

#include "engine/motion/tween.h"

namespace qs {

// Tweens that run after and beside each other as one. Build it in one go:
//
//   _scroll = Sequence::Create()
//                 .AppendInterval(2)
//                 .Append(TweenLocalPosition(*Parent, {-200, 0}, 0.5f))
//                 .AppendCallback({this, &Carousel::OnPageShown})
//                 .SetLoops(-1);
//
// A part keeps its own easing, delay, passes and callbacks, whatever was set before it was added, and starts from where
// things stand when its turn comes. In each further pass it starts from there again. Callbacks are called on the way
// forward only.
class Sequence : public Tween {
 public:
  Sequence() = default;
  static Sequence Create();

  // After all that is there, beside the part added last, or at a time of its own.
  Sequence Append(const Tween& part) const;
  Sequence Join(const Tween& part) const;
  Sequence Insert(float at, const Tween& part) const;

  Sequence AppendInterval(float seconds) const;
  Sequence AppendCallback(Action call) const;
  Sequence InsertCallback(float at, Action call) const;

 private:
  explicit Sequence(const Tween& tween) : Tween(tween) {}
};

}  // namespace qs
