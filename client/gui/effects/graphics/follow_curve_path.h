#pragma once

#include <memory>
#include <vector>

#include "client/gui/effects/graphics/path_creator.h"
#include "engine/scene/operation.h"

namespace qs::effects {

// Moves its own object along a curve: either in timed runs at an even speed, or to a progress that is set from outside.
class FollowCurvePath final : public Component {
 public:
  Setting<bool> UseRawProgress{"UseRawProgress"};
  Setting<float> AnimationLengthTime{"AnimationLengthTime", 5};  // seconds of one run
  Setting<int> NumberOfSubsections{"NumberOfSubsections", 20};   // samples per segment, to estimate its length
  // 0 to 1, for UseRawProgress. Each segment takes an equal share, whatever its length.
  Setting<float> ProgressAlongCurve{"ProgressAlongCurve"};
  Ref<effects::PathCreator> PathCreator{"PathCreator", Presence::Optional};
  Setting<bool> IsReversed{"IsReversed"};
  Setting<bool> FaceDirectionOfMovement{"FaceDirectionOfMovement"};
  Setting<float> RotationAccuracy{"RotationAccuracy", 0.001f};  // how far it looks ahead, in the curve's parameter
  Setting<bool> Looping{"looping"};

  // Starts a run in the next frame.
  void PlayAnimation() { _isAnimationTriggered = true; }
  // Starts a run now.
  void StartAnimation();

  void OnStart() override;
  void OnUpdate(float seconds) override;

 private:
  void TakePath();
  bool HasPath() const { return _path && _path->SegmentCount() > 0; }
  std::vector<Vector2> SamplesOf(int segment) const;
  void CalculateLength();
  float ProgressInDirection(float progress) const { return IsReversed ? 1 - progress : progress; }
  void AnimateAlongCurve();
  void CalculateRawProgress();
  void MoveTo(int segment, float t);

  Operation _playAnimation{"PlayAnimation", &FollowCurvePath::PlayAnimation};
  Operation _startAnimation{"StartAnimation", &FollowCurvePath::StartAnimation};
  std::shared_ptr<const CurvePath> _path;  // outlives its creator
  std::vector<float> _segmentLengths;      // measured when a run starts
  double _startTime = 0;
  bool _isAnimationTriggered = false;
  bool _active = false;
};

}  // namespace qs::effects
