#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/image.h"

namespace qs::starscapes {

// What a planet's shader draws. The same seed always gives the same planet.
struct PlanetLook {
  float GroundType = 0;
  float OrbitSpeed = 0;
  float RootScale = 0;
  float Turbulence = 0;
  float NoiseScale = 0;
  float MinInput = 0;
  float MaxInput = 0;

  static PlanetLook Of(int seed);

  friend bool operator==(const PlanetLook&, const PlanetLook&) = default;
};

// Draws a planet in an image, whose material it copies.
class PlanetMaterialGenerator final : public Component {
 public:
  void SetSeed(int seed);

 private:
  Ref<Image> _planetImage{"_planetImage"};
};

}  // namespace qs::starscapes
