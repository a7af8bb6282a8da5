#pragma once

#include "engine/assets/data_asset.h"
#include "engine/motion/curve.h"
#include "engine/scene/fields.h"

namespace qs::effects {

// How the branches of one level of a bolt look. Thicknesses and lengths are factors; curves run along the branch.
class ZarnelBranchConfiguration final : public DataAsset {
 public:
  Setting<Curve> ThicknessCurve{"ThicknessCurve", Curve({{0, 1}, {1, 0.5f}})};
  Setting<Curve> BranchLengthCurve{"BranchLengthCurve", Curve({{0, 1}, {1, 0.5f}})};
  Setting<float> MinThickness{"MinThickness", 1};
  Setting<float> MaxThickness{"MaxThickness", 1};
  Setting<float> Jaggedness{"Jaggedness", 0.33f};
  Setting<int> MaximumSubdivisions{"MaximumSubdivisions", 5};
  Setting<int> SubBranchCountMin{"SubBranchCountMin", 4};
  Setting<int> SubBranchCountMax{"SubBranchCountMax", 4};
  Setting<float> MinBranchLength{"MinBranchLength", 0.1f};
  Setting<float> MaxBranchLength{"MaxBranchLength", 0.1f};
  Setting<float> BranchRotationFactor{"BranchRotationFactor", 0.3f};  // of 180 degrees, to either side
  Setting<int> Instances{"Instances", 1};                             // strands along the same path
};

}  // namespace qs::effects
