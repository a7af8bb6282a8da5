#pragma once

#include "engine/graphics/particle_system.h"

namespace qs::persistence_missions {

// The particle whose trail draws a way on the map.
struct PathParticle {
  static constexpr float kLifetime = 9999;  // in seconds: as long as the map is open

  static void Emit(ParticleSystem& particles, Vector3 place);
  static void MoveTo(ParticleSystem& particles, Vector3 place);
};

}  // namespace qs::persistence_missions
