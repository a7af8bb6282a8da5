#include "client/features/persistence_missions/space_map/ui/milestones_trail_effect_view.h"

#include <algorithm>
#include <utility>

namespace qs::persistence_missions {

using Trail = PersistenceSpaceMapMilestonesTrailEffectView;

namespace {

constexpr float kLifetime = 9999;    // in seconds: as long as the map is open
constexpr float kDepthOffset = 100;  // behind the milestones

}  // namespace

void Trail::SetPath(Path path) {
  _path = std::move(path);
  _position = 0;
  Particles->Clear();
  Particle particle = Particles->NewParticle();
  particle.Position = PlaceOf(0);
  particle.StartLifetime = particle.RemainingLifetime = kLifetime;
  Particles->Emit(particle);
}

void Trail::OnUpdate(float seconds) {
  if (!_path) return;
  _position = std::min(1.0f, _position + seconds * Speed);
  auto particles = Particles->Particles();
  if (!particles.empty()) particles.front().Position = PlaceOf(_position);
  Particles->SetParticles(std::move(particles));
  if (_position >= 1) _path = nullptr;
}

Vector3 Trail::PlaceOf(float position) const {
  const Vector3 point = _path(position);
  return {point.X, point.Y, kDepthOffset};
}

}  // namespace qs::persistence_missions
