/*
 * Places mission points along a section's spline, runs a particle along it and keeps a tree of
 * objects spread over another. Positions on a spline are fractions of its length from 0 to 1. The
 * particle effect asks the section for its points, so it follows whichever spline the section's
 * current count selects.
 */
#include "client/features/persistence_missions/space_map/ui/map_section.h"

#include <algorithm>

#include "client/features/persistence_missions/space_map/ui/path_particle.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceV4PathEffect>;
template class qs::KnownComponent<qs::persistence_missions::DistributeOnSpline>;

namespace qs::persistence_missions {
namespace {

// The middle of an item's share of the length.
float ShareOf(std::size_t index, std::size_t count) {
  // With three items this gives 0.17, 0.5 and 0.83, so none sits on an end of the spline. The
  // count must not be zero.
  return (static_cast<float>(index) + 0.5f) / static_cast<float>(count);
}

std::vector<Handle<RectTransform>> PlacesOf(GameObject& object) {
  // Parents come before their children, so moving a parent can't shift a child that already has
  // its place.
  std::vector<Handle<RectTransform>> places{&object.Rect()};
  for (const auto& each : object.Children()) {
    if (!each->IsActive()) continue;
    const auto below = PlacesOf(*each);
    places.insert(places.end(), below.begin(), below.end());
  }
  return places;
}

}  // namespace

Vector3 PersistenceV4SectionController::GetPositionOnCurve(float lengthFraction) const {
  return Spline()->GetNormalizedPoint(Clamp01(lengthFraction));
}

void PersistenceV4SectionController::SetNumberOfMissions(int count) {
  // Stored before any point moves, because Spline() chooses by it: 6 takes the small spline, 7 the
  // large one.
  NumberOfObjectives = count;
  if (count < 0 || MissionPoints.size() < static_cast<std::size_t>(count)) return;
  const auto shown = static_cast<std::size_t>(count);
  for (std::size_t i = 0; i < MissionPoints.size(); ++i) {
    MissionPoints[i]->Owner().SetActive(i < shown);
    if (i < shown && Spline()) MissionPoints[i]->SetPosition(GetPositionOnCurve(ShareOf(i, shown)));
  }
}

void PersistenceV4PathEffect::OnEnabled() {
  _position = 0;
  PathParticle::Emit(*Particles, Section->GetPositionOnCurve(0));
}

void PersistenceV4PathEffect::OnUpdate(float seconds) {
  if (_position >= 1) return;
  // Capped at 1, which also ends the updates. A speed of 0.25 takes four seconds.
  _position = std::min(1.0f, _position + seconds * TrailBuildingSpeed);
  PathParticle::MoveTo(*Particles, Section->GetPositionOnCurve(_position));
}

// Collected once, so children added or activated later get no place.
void DistributeOnSpline::OnCreated() { _places = PlacesOf(Owner()); }

void DistributeOnSpline::OnUpdate(float) {
  if (!Spline) return;
  for (std::size_t i = 0; i < _places.size(); ++i) {
    if (_places[i]) _places[i]->SetPosition(Spline->GetNormalizedPoint(ShareOf(i, _places.size())));
  }
}

}  // namespace qs::persistence_missions
