#pragma once

#include "engine/motion/sequence.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {
class Image;
}

namespace qs::utils {

enum class TweenStepType { Move, MoveX, MoveY, Scale, ScaleX, ScaleY, Rotate, Color };

// One step of a TweenSequencer. Random values are chosen again whenever the sequence is built.
struct TweenStepData {
  Setting<TweenStepType> TweenerType{"TweenerType"};
  Setting<Easing> TweenEaseType{"TweenEaseType"};

  Setting<bool> IsEndValueRandom{"IsEndValueRandom"};
  Setting<float> EndValue{"EndValue"};
  Setting<float> MinEndValue{"MinEndValue"};
  Setting<float> MaxEndValue{"MaxEndValue"};
  Setting<Vector3> EndVector{"EndVector"};  // the target of Move, or the angles of Rotate
  Setting<Vector3> MinEndVector{"MinEndVector"};
  Setting<Vector3> MaxEndVector{"MaxEndVector"};
  Setting<Color> EndColor{"EndColor"};
  Setting<Color> MinEndColor{"MinEndColor"};
  Setting<Color> MaxEndColor{"MaxEndColor"};

  Setting<bool> IsAnimationTimeRandom{"IsAnimationTimeRandom"};
  Setting<float> AnimationTime{"AnimationTime"};  // in seconds
  Setting<float> MinAnimationTime{"MinAnimationTime"};
  Setting<float> MaxAnimationTime{"MaxAnimationTime"};

  Setting<bool> IsDelayRandom{"IsDelayRandom"};
  Setting<float> DelayTime{"DelayTime"};
  Setting<float> MinDelayTime{"MinDelayTime"};
  Setting<float> MaxDelayTime{"MaxDelayTime"};

  Setting<int> TweenNumberOfLoops{"TweenNumberOfLoops"};  // below zero: endless
  Setting<LoopType> Looping{"LoopType"};
};

// Plays the steps configured in the template on its object, beginning when the component starts.
class TweenSequencer : public Component {
 public:
  RecordList<TweenStepData> StepSequence{"StepSequence"};
  Setting<int> NumberOfLoops{"NumberOfLoops"};  // loops of the whole sequence; below zero: endless
  Setting<LoopType> SequenceLoopType{"SequenceLoopType"};

  void OnStart() override;

 protected:
  Sequence BuildSequence();

 private:
  Tween CreateTween(TweenStepData& step);
  Tween MoveTo(TweenStepData& step, Vector3 end);
};

// Repeats its steps a given number of times, each time with new random values.
class RandomLoopTweenSequencer final : public TweenSequencer {
 public:
  void OnStart() override;

 private:
  void OnPassCompleted();

  int _loopsRun = 0;
};

}  // namespace qs::utils
