#pragma once

#include "engine/graphics/line_renderer.h"
#include "engine/graphics/particle_system.h"
#include "engine/motion/curve.h"
#include "engine/scene/component.h"

namespace qs::crash {

// The band behind the character. The longer it is, the wider it gets, and the more it bends.
class CrashGameCharacterNewTrail final : public Component {
 public:
  Ref<LineRenderer> Line{"_lineRenderer"};
  Ref<ParticleSystem> Particles{"_particleSystem"};
  Ref<GameObject> Start{"_trailStart"};
  Ref<GameObject> End{"_trailEnd"};
  Ref<GameObject> ParticleLookAt{"_particleLookAt"};

  Setting<float> ParticleLookAtPosition{"_particleLookAtPosition", 0.3f};  // a share of the line
  Setting<bool> IsEmitting{"_isEmitting"};                                 // animated
  Setting<int> MinSegments{"_minSegments", 5};
  Setting<int> MaxSegments{"_maxSegments", 100};
  Setting<float> SegmentLength{"_segmentLength", 1};
  Setting<Curve> VerticalCurve{"_verticalFactorCurve"};
  Setting<float> VerticalFactor{"_verticalFactor"};
  Setting<float> CurveInfluence{"_curveInfluence", 0.5f};
  // Between these lengths, width and bend grow evenly.
  Setting<float> CurveDeadDistance{"_curveDeadDistance", 1};
  Setting<float> CurveFadeDistance{"_curveFadeDistance", 2};
  Setting<float> MinWidthMultiplier{"_minWidthMultiplier", 1};
  Setting<float> MaxWidthMultiplier{"_maxWidthMultiplier", 3};
  Setting<float> MinRenderWidth{"_minRenderWidth", 5};  // a shorter trail isn't drawn

  void OnUpdate(float seconds) override;

 private:
  int SegmentsFor(float length) const;
  float Faded(float length, float full, float low) const;
  void Hide();
};

}  // namespace qs::crash
