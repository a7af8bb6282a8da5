/*
 * Flies one particle along a path. SetPath stores the path and emits the particle at its start,
 * then each OnUpdate moves it until the fraction reaches 1 and the path is dropped.
 */
#include "client/features/persistence_missions/space_map/ui/milestones_trail_effect_view.h"

#include <algorithm>
#include <utility>

#include "client/features/persistence_missions/space_map/ui/path_particle.h"

namespace qs::persistence_missions {

namespace {

constexpr float kDepthOffset = 100;  // behind the milestones

}  // namespace

void PersistenceSpaceMapMilestonesTrailEffectView::SetPath(Path path) {
  _path = std::move(path);
  _position = 0;
  PathParticle::Emit(*Particles, PlaceOf(0));
}

void PersistenceSpaceMapMilestonesTrailEffectView::OnUpdate(float seconds) {
  if (!_path) return;
  // The clamp lands the particle exactly on the end: at 0.9, a speed of 0.5 and a frame of 0.4
  // seconds give 1.1, which becomes 1.
  _position = std::min(1.0f, _position + seconds * Speed);
  PathParticle::MoveTo(*Particles, PlaceOf(_position));
  if (_position >= 1) _path = nullptr;
}

Vector3 PersistenceSpaceMapMilestonesTrailEffectView::PlaceOf(float position) const {
  const Vector3 point = _path(position);
  return {point.X, point.Y, kDepthOffset};
}

}  // namespace qs::persistence_missions
