/*
 * Keeps a particle system down to one particle that moves only when told to. Emit has to come
 * before MoveTo.
 */
#include "client/features/persistence_missions/space_map/ui/path_particle.h"

#include <utility>

namespace qs::persistence_missions {

void PathParticle::Emit(ParticleSystem& particles, Vector3 place) {
  // Leaves the new particle as the only one, so front() in MoveTo finds it.
  particles.Clear();
  Particle particle = particles.NewParticle();
  particle.Position = place;
  particle.Velocity = {};
  particle.StartLifetime = particle.RemainingLifetime = kLifetime;
  particles.Emit(particle);
}

void PathParticle::MoveTo(ParticleSystem& particles, Vector3 place) {
  auto moved = particles.Particles();
  if (!moved.empty()) moved.front().Position = place;
  particles.SetParticles(std::move(moved));
}

}  // namespace qs::persistence_missions
