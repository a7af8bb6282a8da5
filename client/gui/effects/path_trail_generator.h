#pragma once

#include "engine/graphics/graphic.h"
#include "engine/scene/property.h"

namespace qs::effects {

// A trail between two positions on a path. Positions run from 0 to 1.
class PathTrailGenerator : public Graphic {
 public:
  Property<float> OriginTime{"OriginTime", 0, this, &PathTrailGenerator::MarkDirty};
  Property<float> TailTime{"TailTime", 0, this, &PathTrailGenerator::MarkDirty};
};

}  // namespace qs::effects
