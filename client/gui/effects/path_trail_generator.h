#pragma once

#include <vector>

#include "client/gui/effects/base_graphic.h"
#include "client/gui/effects/graphics/follow_path.h"
#include "client/gui/effects/line_mesh_generator.h"

namespace qs::effects {

// A trail between two positions on a path. Positions run from 0 to 1.
class PathTrailGenerator : public BaseGraphic {
 public:
  Ref<effects::FollowPath> FollowPath{"FollowPath", Presence::Optional};
  Setting<float> OriginTime{"OriginTime"};
  Setting<float> TailTime{"TailTime"};
  Setting<Vector2> UVOffset{"UVOffset"};  // where in the sprite the start cap ends and the end cap begins
  Setting<float> MinimumTrailPointDistance{"MinimumTrailPointDistance", 50};
  Setting<float> Thickness{"Thickness", 100};

  // Call this after the path has changed. Changes of the two times and the thickness are noticed without it.
  void ResetPath();
  void SetDirty() { MarkDirty(); }
  const std::vector<LineElement>& Elements() const { return _trailLineElements; }

  void OnUpdate(float seconds) override;
  void Draw(VertexBuffer& buffer) override;

 private:
  void GenerateTrail();

  Operation _resetPath{"ResetPath", &PathTrailGenerator::ResetPath};
  LineMeshGenerator _lineMeshGenerator;
  std::vector<LineElement> _trailLineElements;
  // The values that were drawn last.
  float _originTime = -1;
  float _tailTime = -1;
  float _thickness = -1;
};

}  // namespace qs::effects
