#pragma once

#include <memory>
#include <vector>

#include "client/gui/effects/graphics/zarnel_renderer.h"
#include "engine/motion/curve.h"
#include "engine/scene/operation.h"

namespace qs::effects {

// A jagged bolt with branches between two points. It shows nothing until Generate is called, usually by an animation.
class ZarnelBolt final : public Component {
 public:
  Setting<Vector3> RootPosition{"RootPosition"};
  Setting<Vector3> TipPosition{"TipPosition"};

  Setting<Curve> ThicknessCurve{"ThicknessCurve", Curve::Line({{0, 1}, {1, 1}})};  // a factor along each line
  // The radius, as a fraction of the distance from root to tip. A thinner bolt also has more kinks.
  Setting<float> Thickness{"Thickness", 0.1f};
  Setting<float> Jaggedness{"Jaggedness", 0.33f};  // the largest sideways offset, as a fraction of half a segment
  Setting<int> MaximumSubdivisions{"MaximumSubdivisions", 10};

  Setting<int> BranchingLevel{"BranchingLevel", 2};          // generations, including the trunk
  Setting<float> BranchingAmount{"BranchingAmount", 0.25f};  // the share of kinks that grow a branch
  Setting<float> BranchLength{"BranchLength", 0.1f};         // a fraction of the parent's length

  Asset<Material> BoltMaterial{"BoltMaterial", Presence::Optional};
  Setting<Color> CoreColor{"CoreColor"};
  Setting<Color> GlowColor{"GlowColor", {0, 0, 1, 1}};

  // Replaces the bolt with a new random one.
  void Generate();

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  Polyline GenerateBolt(std::shared_ptr<Point> start, std::shared_ptr<Point> end, bool hasStartCap) const;
  std::vector<LineSegment> Subdivide(const LineSegment& whole) const;
  std::vector<Polyline> GenerateBranches(const Polyline& parent, float multiplier) const;

  Operation _generate{"Generate", &ZarnelBolt::Generate};
  Sibling<ZarnelRenderer> _renderer;
  Sibling<CanvasRenderer> _canvasRenderer;
  std::shared_ptr<Material> _boltMaterial;
};

}  // namespace qs::effects
