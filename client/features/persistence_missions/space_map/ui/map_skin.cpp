/*
 * Puts the ship on the map and dresses the map in the look that belongs to a mission. The look
 * comes from the templates chosen for the mission, which supply the background, the ship and the
 * material of the section particles. The ship then takes a route of three points: where it was,
 * where it is now and what comes next.
 */
#include "client/features/persistence_missions/space_map/ui/map_skin.h"

#include <cmath>

#include "engine/motion/rect_tweens.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceMapSkinConfiguration>;

namespace qs::persistence_missions {
namespace {

constexpr float kSamePlace = 1e-5f;

bool AreSamePlaces(Vector3 a, Vector3 b) { return (a - b).Length() < kSamePlace; }

}  // namespace

void PersistenceSpaceMapProgressIndicatorView::SetProgress(const ShipRoute& route, bool isTravelling) {
  // At the end of the route Next equals To, and the ship faces right.
  const bool facesRight = route.Next.X > route.To.X || AreSamePlaces(route.Next, route.To);
  Vector3 scale = Rect().LocalScale();
  // Changes the sign only: a scale of -1.2 becomes 1.2 when facing right.
  scale.X = std::copysign(scale.X, facesRight ? 1.0f : -1.0f);
  Rect().SetLocalScale(scale);

  Rect().SetPosition(route.To);
  if (!isTravelling || AreSamePlaces(route.From, route.To)) return;
  // Within the parent, because the popup may still be moving.
  const Vector3 end = Rect().LocalPosition();
  // Only now may the ship go back to the start, since the end was read from its own transform.
  Rect().SetPosition(route.From);
  TweenLocalPosition(Rect(), end, AnimationSeconds).SetEase(*Ease).SetDelay(Delay);
}

void PersistenceMapSkinConfiguration::SetupSkinConfiguration(const missions::Mission& mission) {
  const auto& templates = Templates->GetProviderForMission(mission);
  templates.Background.Create(BackgroundParent.Get());
  for (const auto& each : SectionsParticleSystems) {
    each->SetMaterial(templates.SectionParticlesMaterial.Get());
    each->SetTrailMaterial(templates.SectionParticlesMaterial.Get());
  }
}

PersistenceSpaceMapProgressIndicatorView& PersistenceMapSkinConfiguration::SetupProgressIndicator(
    const missions::Mission& mission) {
  return Templates->GetProviderForMission(mission).ProgressIndicator.Create(ProgressIndicatorParent.Get());
}

}  // namespace qs::persistence_missions
