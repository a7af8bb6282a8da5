#pragma once

#include "client/core/utils/motion/bezier_spline.h"
#include "engine/graphics/particle_system.h"
#include "engine/scene/operation.h"

namespace qs::persistence_missions {

// Spreads a section's points along a spline, of which a long section has another one.
class PersistenceV4SectionController final : public Component {
 public:
  static constexpr int MaxMissionsPerSmallSpline = 6;

  Setting<int> NumberOfObjectives{"_numberOfObjectives", 1};
  Ref<utils::BezierSpline> SmallSpline{"_6OrLessBezierSpline"};
  Ref<utils::BezierSpline> LargeSpline{"_7PlusBezierSpline"};
  RefList<RectTransform> MissionPoints{"_missionPoints"};

  Vector3 GetPositionOnCurve(float lengthFraction) const;
  // Changes no point if there are too few.
  void SetNumberOfMissions(int count);

 private:
  const Ref<utils::BezierSpline>& Spline() const {
    return NumberOfObjectives > MaxMissionsPerSmallSpline ? LargeSpline : SmallSpline;
  }

  Operation _setNumberOfMissions{"SetNumberOfMissions", &PersistenceV4SectionController::SetNumberOfMissions};
};

// Draws the section's way when it is enabled.
class PersistenceV4PathEffect final : public Component {
 public:
  Setting<float> TrailBuildingSpeed{"_trailBuildingSpeed", 1};  // in lengths of the path a second
  Ref<PersistenceV4SectionController> Section{"_sectionController"};
  Sibling<ParticleSystem> Particles;

 private:
  void OnEnabled() override;
  void OnUpdate(float seconds) override;

  float _position = 0;
};

// Keeps its own object and those below it at equal distances along a spline.
class DistributeOnSpline final : public Component {
 public:
  Ref<utils::BezierSpline> Spline{"_bezierSpline", Presence::Optional};

 private:
  void OnCreated() override;
  void OnUpdate(float seconds) override;

  std::vector<Handle<RectTransform>> _places;
};

}  // namespace qs::persistence_missions
