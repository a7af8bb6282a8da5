/*
 * In each late update, works out where the target lies in the particles' own space, slows the
 * particles, pulls those that are old enough, and writes them back to the system. Launching
 * restarts the system.
 */
#include "client/gui/effects/components/collection_trail_magnet.h"

#include <algorithm>
#include <utility>

#include "engine/engine.h"

template class qs::KnownComponent<qs::effects::CollectionTrailMagnet>;

namespace qs::effects {

void CollectionTrailMagnet::LaunchParticles() {
  if (!AffectedParticles) return;
  AffectedParticles->Stop();
  AffectedParticles->Play();
}

void CollectionTrailMagnet::OnLateUpdate() {
  if (!AffectedParticles) return;
  // World-space particles need no shift. Otherwise positions count from the particle system, so
  // its position is subtracted from the target.
  const Vector3 origin = IsWorldPosition ? Vector3() : AffectedParticles->Rect().Position();
  const Vector3 target = Rect().Position() - origin;
  const float seconds = Engine::Current().Time().Delta;
  auto particles = AffectedParticles->Particles();
  const int count = std::min(AffectedParticles->ParticleCount(), kMaxParticles);
  for (int i = 0; i < count; ++i) MoveToTarget(particles[i], i, target, seconds);
  AffectedParticles->SetParticles(std::move(particles));
}

void CollectionTrailMagnet::MoveToTarget(Particle& particle, int index, Vector3 target, float seconds) const {
  // In a frame of 0.05 s, a drag of 4 removes a fifth of the velocity. The clamp keeps a long
  // frame from reversing it, and likewise keeps the pull below from overshooting.
  particle.Velocity = Lerp(particle.Velocity, Vector3(), Clamp01(seconds * VelocityDrag));
  const float age = particle.StartLifetime - particle.RemainingLifetime;
  // With a delay of 2 and an offset of 1, the particle at index 3 leaves once it is older than 5
  // s.
  if (age <= MagnetDelay + PerCoinTimeOffset * static_cast<float>(index)) return;
  particle.Position = Lerp(particle.Position, target, Clamp01(seconds * MagnetStrength));
  if ((target - particle.Position).Length() < MinimumDistance) particle.RemainingLifetime = 0;
}

}  // namespace qs::effects
