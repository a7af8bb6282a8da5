#include "client/features/starscapes/shop/ui/planet_material_generator.h"

#include <algorithm>

#include "base/random_number_generator.h"

namespace qs::starscapes {

// Some draws are for colours that the shader doesn't take yet. They keep their places, so that every planet keeps its
// look when it gets them.
PlanetLook PlanetLook::Of(int seed) {
  SeededNumbers random(seed);
  const auto draw = [&](float from, float to) { return from + static_cast<float>(random.Next()) * (to - from); };
  const auto skip = [&](int draws) {
    for (int i = 0; i < draws; ++i) random.Next();
  };
  PlanetLook look;
  skip(1);
  look.GroundType = draw(0.01f, 0.99f);
  look.OrbitSpeed = draw(0.6f, 0.9f);
  skip(4);
  look.RootScale = draw(0.45f, 1.5f);
  look.Turbulence = draw(0.1f, 0.5f);
  look.NoiseScale = draw(2 * look.Turbulence, 2);
  skip(4);
  look.MinInput = draw(-3, 0.7f);
  look.MaxInput = draw(std::clamp(look.MinInput + 0.5f, 0.5f, 3.0f), 1);
  return look;
}

void PlanetMaterialGenerator::SetSeed(int seed) {
  const PlanetLook look = PlanetLook::Of(seed);
  Material& material = _planetImage->OwnMaterial();
  material.Set("_ground_type", look.GroundType);
  material.Set("_orbit_speed", look.OrbitSpeed);
  material.Set("_root_scale", look.RootScale);
  material.Set("_turbulence", look.Turbulence);
  material.Set("_noise_scale", look.NoiseScale);
  material.Set("_min_input", look.MinInput);
  material.Set("_max_input", look.MaxInput);
}

}  // namespace qs::starscapes
