#pragma once

#include "engine/motion/tween.h"

namespace qs {

// Runs tweens one after another or in parallel, as a single tween. Build it in one go:
//
//   _scroll = Sequence::Create()
//                 .AppendInterval(2)
//                 .Append(TweenLocalPosition(*Parent, {-200, 0}, 0.5f))
//                 .AppendCallback({this, &Carousel::OnPageShown})
//                 .SetLoops(-1);
//
// A part keeps the easing, delay, loops and callbacks that were set before it was added. It reads its start value when
// it first runs, and reuses that value in later passes. Its callbacks, except OnUpdate, are called only in forward
// passes.
class Sequence : public Tween {
 public:
  Sequence() = default;
  static Sequence Create();

  // Append adds a part at the end, Join in parallel with the part added last, Insert at a given time.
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
